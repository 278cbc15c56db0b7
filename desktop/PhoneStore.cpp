/*
 * Leads each purchase through a chain of questions to a web service: offer, pay, deliver. _get
 * sends a question from a thread of its own, and beforeFrame later runs what waits for the answer,
 * so all changes to the store's members happen on the threads that call it, not on those that
 * fetch. An order is written to the file before it is paid and leaves it when it is refused or
 * delivered. After any other answer it stays there, and resume asks again.
 */
#include "desktop/PhoneStore.h"

#include <curl/curl.h>
#include <json/json.h>

#include <chrono>
#include <filesystem>
#include <random>
#include <sstream>
#include <thread>

#include "desktop/TextFile.h"
#include "desktop/VirtualMachine.h"

constexpr float SecondsToPay = 2;
// Text ids for m_tell. Those without a value count up from the first: ComesLater is 901241,
// HasJoined 901244. A new name in between would shift them.
enum { OutOfReach = 901240, ComesLater, Refused, NoRoom, HasJoined, Delivered = 901254 };

// Loads the orders of earlier runs. Entries without a product and a user are left out, and one
// such entry is enough to have the old file kept aside. A missing or empty file is a normal start.
PhoneStore::PhoneStore(std::string service, std::string file, Ask ask, Tell tell, bool asksInEnglish)
    : m_service(std::move(service)),
      m_file(std::move(file)),
      m_ask(std::move(ask)),
      m_tell(std::move(tell)),
      m_asksInEnglish(asksInEnglish),
      m_orders(Json::objectValue) {
    std::error_code unknown;
    const bool isFile = std::filesystem::is_regular_file(m_file, unknown);
    const std::string kept = isFile ? readFile(m_file) : "";
    std::istringstream stream(kept);
    Json::Value orders;
    bool isWhole = Json::parseFromStream(Json::CharReaderBuilder(), stream, &orders, nullptr) && orders.isObject();
    if (!isWhole) orders = Json::objectValue;
    for (const std::string& order : orders.getMemberNames()) {
        const Json::Value& wanted = orders[order];
        const bool isSound = wanted.isObject() && wanted["product"].isString() && wanted["user"].isString();
        if (isSound) m_orders[order] = wanted;
        isWhole &= isSound;
    }
    const bool isEmpty = !std::filesystem::exists(m_file, unknown) || std::filesystem::is_empty(m_file, unknown);
    if (isWhole || isEmpty) return;
    const std::string aside = asideOf(m_file);
    // Text that could be read is copied; a file that gave none is moved as it is. If that fails,
    // the constructor doesn't write over the file.
    if (kept.empty() ? rename(m_file.c_str(), aside.c_str()) != 0 : !writeFile(aside, kept)) return;
    _save();  // or each start would keep another copy
    fprintf(stderr, "play: %s has orders that can't be read; they are kept in %s\n", m_file.c_str(), aside.c_str());
}

// ---- questions to the store's service

static size_t take(char* bytes, size_t, size_t count, void* answer) {
    // curl ends the transfer with an error if fewer bytes are reported than it handed over.
    static_cast<std::string*>(answer)->append(bytes, count);
    return count;
}

static std::string fetch(const std::string& address) {
    constexpr long Patience = 30;
    std::string answer;
    CURL* transfer = curl_easy_init();
    curl_easy_setopt(transfer, CURLOPT_URL, address.c_str());
    curl_easy_setopt(transfer, CURLOPT_WRITEFUNCTION, take);
    curl_easy_setopt(transfer, CURLOPT_WRITEDATA, &answer);
    // Turns a status of 400 or more into a failure, or the text of an error page would pass for an
    // answer.
    curl_easy_setopt(transfer, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(transfer, CURLOPT_TIMEOUT, Patience);
    // Keeps curl from using signals for its timeouts, which don't go well with threads.
    curl_easy_setopt(transfer, CURLOPT_NOSIGNAL, 1L);
    const bool isWhole = curl_easy_perform(transfer) == CURLE_OK;
    curl_easy_cleanup(transfer);
    return isWhole ? answer : "";
}

void PhoneStore::_get(const std::string& page, Done done) {
    // The address is copied into the task, so the detached thread needs nothing of the store and
    // may outlive it.
    std::packaged_task<std::string()> task([address = m_service + "/store/" + page] { return fetch(address); });
    m_questions.push_back({task.get_future(), std::move(done)});
    std::thread(std::move(task)).detach();
}

void PhoneStore::beforeFrame(float seconds) {
    // One countdown serves the whole queue, and each new order sets it back to 2 seconds: with
    // orders at 0 and 1.5 seconds, both are paid at about 3.5.
    if (!m_queue.empty() && (m_moment -= seconds) <= 0)
        for (const std::string& order : std::exchange(m_queue, {})) _pay(order);
    // The list is taken out first, since done may call _get, which would otherwise add to the
    // vector being walked through. Questions still open go back in.
    for (Question& question : std::exchange(m_questions, {}))  // what is done with an answer may ask more
        if (question.answer.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
            question.done(question.answer.get());
        else
            m_questions.push_back(std::move(question));
}

// ---- purchases

void PhoneStore::buy(const std::string& product, const std::string& user) {
    // Further calls for this product are dropped until its offer has been answered and m_ask has
    // returned.
    if (!m_offered.insert(product).second) return;
    const std::string reader = m_asksInEnglish ? "" : "&user=" + user;
    // Product and user are captured as copies, because the references are gone when the answer
    // comes. A player who says no gets no message.
    _get("offer?product=" + product + reader, [=, this](const std::string& offer) {
        const bool isWanted = !offer.empty() && m_ask(offer);
        m_offered.erase(product);
        if (offer.empty()) return m_tell(OutOfReach);
        if (isWanted) _order(product, user);
    });
}

// An open order counts only if both product and user match; once it is delivered and forgotten,
// the user can subscribe again.
void PhoneStore::subscribe(const std::string& product, const std::string& user) {
    const auto isOrdered = [&](const Json::Value& order) {
        return order["product"] == product && order["user"] == user;
    };
    if (std::ranges::any_of(m_orders, isOrdered)) return m_tell(HasJoined);
    buy(product, user);
}

static std::string newReceipt() {
    std::random_device random;
    std::ostringstream receipt;
    for (int i = 0; i < 4; ++i) receipt << std::hex << random();
    return receipt.str();
}

void PhoneStore::_order(const std::string& product, const std::string& user) {
    const std::string order = newReceipt();
    m_orders[order]["product"] = product;
    m_orders[order]["user"] = user;
    if (!_save()) {  // an order that nobody remembers would be paid for nothing
        // Keeps memory in step with the file, or resume would still pay the order.
        m_orders.removeMember(order);
        return m_tell(NoRoom);
    }
    m_queue.push_back(order);
    m_moment = SecondsToPay;
}

void PhoneStore::resume() {
    for (const std::string& order : m_orders.getMemberNames()) _pay(order);
}

void PhoneStore::_pay(const std::string& order) {
    const Json::Value& wanted = m_orders[order];
    _get("pay?order=" + order + "&product=" + wanted["product"].asString() + "&user=" + wanted["user"].asString(),
         [=, this](const std::string& answer) {
             // Only "paid" and "refused" settle anything. No answer, which arrives as "", leaves
             // the order in the file.
             if (answer == "paid") return _deliver(order);
             if (answer != "refused") return m_tell(ComesLater);
             _forget(order);
             m_tell(Refused);
         });
}

void PhoneStore::_deliver(const std::string& order) {
    _get("deliver?order=" + order, [=, this](const std::string& answer) {
        const bool isDone = answer == "delivered";
        // Forgotten only now: if the game ends between payment and delivery, the next resume finds
        // the order and asks again with the same receipt.
        if (isDone) _forget(order);
        m_tell(isDone ? Delivered : ComesLater);  // the game itself says thanks in the city, which may take a while
    });
}

void PhoneStore::_forget(const std::string& order) {
    m_orders.removeMember(order);
    _save();
}

bool PhoneStore::_save() const { return writeFile(m_file, m_orders.toStyledString()); }

// ---- called by the game

static PhoneStore* s_store;

static void buyItem(JNIEnv* java, jclass, jstring product, jstring user) {
    s_store->buy(fromJava(java, product), fromJava(java, user));
}

static void subscribeItem(JNIEnv* java, jclass, jstring product, jstring user) {
    s_store->subscribe(fromJava(java, product), fromJava(java, user));
}

void PhoneStore::serve(JNIEnv* java, jclass layer, PhoneStore* store) {
    constexpr const char* ProductAndUser = "(Ljava/lang/String;Ljava/lang/String;)V";
    // Set before the functions are handed over, as they use it unchecked. The store isn't owned
    // here and must live as long as the game may call.
    s_store = store;
    answer(java, layer, "buyItem", ProductAndUser, reinterpret_cast<void*>(buyItem));
    answer(java, layer, "SubscribeItem", ProductAndUser, reinterpret_cast<void*>(subscribeItem));
}
