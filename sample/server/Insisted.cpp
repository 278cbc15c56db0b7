#include "sample/server/Insisted.h"

using sample::Client;
using sample::Message;

static std::map<std::string, std::vector<Message>> s_waiting;  // by user

void sample::insist(Client& client, const Message& answer) {
    s_waiting[client.user].push_back(answer);
    client.send(answer);
}

void sample::haveLeft(const std::string& user, const std::string& messages) {
    const auto waiting = s_waiting.find(user);
    if (waiting == s_waiting.end()) return;
    size_t at = 0;  // equal ones leave one by one
    std::erase_if(waiting->second, [&](const Message& one) {
        const size_t found = messages.find(one.bytes(), at);
        if (found != messages.npos) at = found + one.bytes().size();
        return found != messages.npos;
    });
}

ENTER(answers) { s_waiting.erase(client.user); }
// By its name it comes before the heroes: who has joined already isn't celebrated.
RESUME(answers) {
    for (const Message& answer : s_waiting[client.user]) client.send(answer);
}
