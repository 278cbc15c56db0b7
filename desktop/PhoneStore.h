#pragma once
#include <jni.h>
#include <json/value.h>

#include "engine/Http.h"

// What a phone's store is to the game: it asks the player, takes the money in its own time, and hands out receipts. An
// order stands in a file from before it is paid until the game's operators have given what it was for. So it survives
// the end of the game, and is asked about again at the next start.
class PhoneStore : public engine::Ref {
  public:
    using Ask = std::function<bool(const std::string& question)>;
    using Tell = std::function<void(const std::string& message)>;
    PhoneStore(std::string service, Ask ask, Tell tell);

    void buy(const std::string& product, const std::string& user);
    void resume();  // what earlier runs have left open
    size_t openOrders() const { return m_orders.size(); }

    // From now on the game's purchases come here.
    static void serve(JNIEnv* java, jclass layer, PhoneStore* store);

  private:
    void _get(const std::string& page, std::function<void(const std::string& answer)> done);  // "": there was none
    void _order(const std::string& product, const std::string& user);
    void _payNext(float);
    void _pay(const std::string& order);
    void _deliver(const std::string& order);
    void _forget(const std::string& order);
    void _save() const;

    std::string m_service, m_file;
    Ask m_ask;
    Tell m_tell;
    Json::Value m_orders;              // {receipt: {product, user}}
    std::vector<std::string> m_queue;  // to be paid in a moment
};
