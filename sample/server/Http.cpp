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

std::string logIn(Server& server, const std::string& device) {
    std::string user;
    const std::string key = server.account(device, &user)["key"].asString();
    Json::Value answer;
    answer["errCode"] = 0;
    answer["result"]["kvoid"] = user;
    answer["result"]["access_key"] = key;
    answer["result"]["hasbind"] = 0;
    return answer.toStyledString();
}

}  // namespace

Json::Value& Server::account(const std::string& device, std::string* user) {
    Json::Value& id = state["guests"][device];
    if (id.isNull()) {
        id = std::to_string(1000 + state["guests"].size());
        state["players"][id.asString()]["key"] = newKey();
    }
    if (user) *user = id.asString();
    return state["players"][id.asString()];
}

std::string Server::_httpBody(const std::string& target) {
    const auto scripted = pages.find(target.substr(0, target.find('?')));
    if (scripted != pages.end()) return scripted->second;
    if (target.starts_with("/public/guest_user_login_kvo")) return logIn(*this, parameter(target, "m_guest"));
    if (target.starts_with("/public/")) return R"({"errCode": 0, "result": {}})";
    if (target.starts_with("/server_config"))
        return "<Config><LoginServer><Server><Host>127.0.0.1</Host><Port>" + std::to_string(m_port) +
               "</Port></Server></LoginServer></Config>";
    if (target.starts_with("/events")) return "<Report><isOpen>0</isOpen></Report>";
    if (target.starts_with("/shop")) return "[]";
    return "";
}

}  // namespace sample
