#include "desktop/PhoneStore.h"

#include <json/json.h>

#include <random>

#include "engine/Director.h"
#include "engine/Files.h"

using engine::Files;

constexpr float SecondsToPay = 2;
constexpr const char* ComesLater = "The payment takes longer. You will get your purchase when you play the next time.";

PhoneStore::PhoneStore(std::string service, Ask ask, Tell tell)
    : m_service(std::move(service)),
      m_file(Files::instance()->getWritablePath() + "orders.json"),
      m_ask(std::move(ask)),
      m_tell(std::move(tell)),
      m_orders(Json::objectValue) {
    std::istringstream kept(Files::instance()->exists(m_file) ? Files::instance()->read(m_file).value_or("") : "");
    Json::Value orders;
    if (!Json::parseFromStream(Json::CharReaderBuilder(), kept, &orders, nullptr) || !orders.isObject()) return;
    for (const std::string& order : orders.getMemberNames()) {
        const Json::Value& wanted = orders[order];
        const bool isSound = wanted.isObject() && wanted["product"].isString() && wanted["user"].isString();
        if (isSound) m_orders[order] = wanted;
    }
}

void PhoneStore::_get(const std::string& page, std::function<void(const std::string&)> done) {
    auto request = engine::Ptr<engine::HttpRequest>::take(new engine::HttpRequest);
    request->url = request->tag = m_service + "/store/" + page;
    request->target = this;
    request->done = [done](engine::HttpResponse& response) { done(response.succeeded ? response.body : ""); };
    engine::HttpClient::instance()->send(request);
}

void PhoneStore::buy(const std::string& product, const std::string& user) {
    if (!m_offered.insert(product).second) return;
    _get("offer?product=" + product, [=, this](const std::string& offer) {
        const bool isWanted = !offer.empty() && m_ask(offer);
        m_offered.erase(product);
        if (offer.empty()) return m_tell("The store can't be reached, or doesn't know this product.");
        if (isWanted) _order(product, user);
    });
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
    _save();
    m_queue.push_back(order);
    engine::Director::instance()->scheduler().schedule(this, {this, &PhoneStore::_payNext}, SecondsToPay);
}

void PhoneStore::_payNext(float) {
    for (const std::string& order : std::exchange(m_queue, {})) _pay(order);
    engine::Director::instance()->scheduler().unschedule(this, {this, &PhoneStore::_payNext});
}

void PhoneStore::resume() {
    for (const std::string& order : m_orders.getMemberNames()) _pay(order);
}

void PhoneStore::_pay(const std::string& order) {
    const Json::Value& wanted = m_orders[order];
    _get("pay?order=" + order + "&product=" + wanted["product"].asString() + "&user=" + wanted["user"].asString(),
         [=, this](const std::string& answer) {
             if (answer == "paid") return _deliver(order);
             if (answer != "refused") return m_tell(ComesLater);
             _forget(order);
             m_tell("Your payment was refused. You have paid nothing.");
         });
}

void PhoneStore::_deliver(const std::string& order) {
    _get("deliver?order=" + order,
         [=, this](const std::string& answer) { answer == "delivered" ? _forget(order) : m_tell(ComesLater); });
}

void PhoneStore::_forget(const std::string& order) {
    m_orders.removeMember(order);
    _save();
}

void PhoneStore::_save() const { Files::instance()->write(m_file, m_orders.toStyledString()); }

// ---- called by the game

static PhoneStore* s_store;

static std::string textOf(JNIEnv* java, jstring text) {
    const char* bytes = java->GetStringUTFChars(text, nullptr);
    const std::string copy = bytes;
    java->ReleaseStringUTFChars(text, bytes);
    return copy;
}

static void buyItem(JNIEnv* java, jclass, jstring product, jstring user) {
    s_store->buy(textOf(java, product), textOf(java, user));
}

void PhoneStore::serve(JNIEnv* java, jclass layer, PhoneStore* store) {
    s_store = store;
    char names[][14] = {"buyItem", "SubscribeItem"}, signature[] = "(Ljava/lang/String;Ljava/lang/String;)V";
    JNINativeMethod methods[] = {{names[0], signature, reinterpret_cast<void*>(buyItem)},
                                 {names[1], signature, reinterpret_cast<void*>(buyItem)}};
    java->RegisterNatives(layer, methods, std::size(methods));
}
