// The account service and what the operators publish.
#include <filesystem>
#include <fstream>
#include <random>

#include "sample/server/Server.h"

namespace sample {

std::map<std::string, Page>& sitePages() {
    static std::map<std::string, Page> all;
    return all;
}

std::string parameter(const std::string& target, const std::string& name) {
    const size_t start = target.find(name + "=");
    if (start == std::string::npos) return "";
    const size_t value = start + name.size() + 1;
    return target.substr(value, target.find('&', value) - value);
}

namespace {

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

std::string Server::_videoFile(const std::string& name) const {
    const bool isName = !name.empty() && name.size() < 64 && name[0] != '.' &&
                        std::ranges::all_of(name, [](unsigned char c) { return isalnum(c) || c == '.'; });
    return isName ? m_file.substr(0, m_file.rfind('/')) + "/videos/" + name : "";
}

bool Server::_keepVideo(const std::string& form) const {
    const std::string mark = "filename=\"", border = form.substr(0, form.find("\r\n"));
    const size_t name = form.find(mark);
    if (name == std::string::npos || border.empty()) return false;
    const size_t first = form.find("\r\n\r\n", name), last = form.find("\r\n" + border, first);
    const size_t start = name + mark.size();
    const std::string path = _videoFile(form.substr(start, form.find('"', start) - start));
    if (path.empty() || last == std::string::npos) return false;
    std::filesystem::create_directories(path.substr(0, path.rfind('/')));
    std::ofstream file(path, std::ios::binary);
    file.write(&form[first + 4], last - first - 4);
    return bool(file);
}

std::string Server::_httpBody(const std::string& target) {
    const std::string path = target.substr(0, target.find('?'));
    if (const auto scripted = pages.find(path); scripted != pages.end()) return scripted->second;
    for (const std::string& name : {path, path.substr(0, path.rfind('/') + 1)})  // "/offers/" stands for all in it
        if (const auto page = sitePages().find(name); page != sitePages().end()) return page->second(*this, target);
    if (target.starts_with("/public/guest_user_login_kvo")) return logIn(*this, parameter(target, "m_guest"));
    if (target.starts_with("/public/")) return R"({"errCode": 0, "result": {}})";
    const std::string videos = "http://127.0.0.1:" + std::to_string(m_port) + "/videos";
    if (target.starts_with("/server_config"))
        return "<Config><LoginServer><Server><Host>127.0.0.1</Host><Port>" + std::to_string(m_port) +
               "</Port></Server></LoginServer><Update><GemShowFlag>1</GemShowFlag><IsSubscribeOpen>1</"
               "IsSubscribeOpen></Update><Client><GameVideoPushUrl>" +
               videos + "</GameVideoPushUrl><GameVideoPullUrl>" + videos + "</GameVideoPullUrl></Client></Config>";
    if (target.starts_with("/videos")) {
        std::ifstream file(_videoFile(parameter(target, "video")), std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    if (target.starts_with("/events")) return "<Report><isOpen>0</isOpen></Report>";
    return "";
}

}  // namespace sample
