#pragma once
#include <jni.h>
#include <json/value.h>

#include <future>

#include "engine/Std.h"

// A store in place of a phone's: it asks the player, takes the money a little later, and hands out receipts. An order
// is kept in a file until the game's operators have delivered what the player bought. So it survives the end of the
// game, and is checked again at the next start.
class PhoneStore {
  public:
    using Ask = std::function<bool(const std::string& offer)>;  // four lines: a title, the question, "no" and "yes"
    using Tell = std::function<void(int text)>;                 // by its id, as the game knows the player's language
    PhoneStore(std::string service, std::string file, Ask ask, Tell tell, bool asksInEnglish = false);

    void buy(const std::string& product, const std::string& user);
    void subscribe(const std::string& product, const std::string& user);  // refuses while an order of it is open
    void resume();                                                        // goes on with orders of earlier runs
    void beforeFrame(float seconds);
    size_t openOrders() const { return m_orders.size(); }

    // From now on this store gets the game's purchases.
    static void serve(JNIEnv* java, jclass layer, PhoneStore* store);

  private:
    using Done = std::function<void(const std::string& answer)>;
    struct Question {
        std::future<std::string> answer;
        Done done;
    };
    void _get(const std::string& page, Done done);  // "": no answer came
    void _order(const std::string& product, const std::string& user);
    void _pay(const std::string& order);
    void _deliver(const std::string& order);
    void _forget(const std::string& order);
    bool _save() const;

    std::string m_service, m_file;
    Ask m_ask;
    Tell m_tell;
    bool m_asksInEnglish;             // else in the player's language
    std::set<std::string> m_offered;  // products whose question is open, or will be in a moment
    Json::Value m_orders;             // {receipt: {product, user}}
    std::vector<Question> m_questions;
    std::vector<std::string> m_queue;  // orders that will be paid in a moment
    float m_moment = 0;                // seconds until then
};
