// The account service and what the operators publish.
#include <random>

#include "sample/server/Server.h"

namespace sample {

namespace {

std::string parameter(const std::string& target, const std::string& name) {
    const size_t start = target.find(name + "=");
    if (start == std::string::npos) return "";
    const size_t value = start + name.size() + 1;
    return target.substr(value, target.find('&', value) - value);
}

std::string newKey() {
    std::random_device random;
    std::string key;
    for (int i = 0; i < 32; ++i) key += "0123456789abcdef"[random() % 16];
    return key;
}

// The guest's account; a new device gets a new one.
std::string logIn(Json::Value& state, const std::string& device) {
    Json::Value& user = state["guests"][device];
    if (user.isNull()) {
        user = std::to_string(1001 + state["players"].size());
        state["players"][user.asString()]["key"] = newKey();
    }
    Json::Value answer;
    answer["errCode"] = 0;
    answer["result"]["kvoid"] = user;
    answer["result"]["access_key"] = state["players"][user.asString()]["key"];
    answer["result"]["hasbind"] = 0;
    return answer.toStyledString();
}

}  // namespace

std::string Server::_httpBody(const std::string& target) {
    if (target.starts_with("/public/guest_user_login_kvo")) return logIn(state, parameter(target, "m_guest"));
    if (target.starts_with("/public/")) return R"({"errCode": 0, "result": {}})";
    if (target.starts_with("/server_config"))
        return "<Config><LoginServer><Server><Host>127.0.0.1</Host><Port>" + std::to_string(m_port) +
               "</Port></Server></LoginServer></Config>";
    if (target.starts_with("/events")) return "<Report><isOpen>0</isOpen></Report>";
    if (target.starts_with("/shop")) return "[]";
    return "";
}

}  // namespace sample
