/*
 * Hands a feature's leftovers to the player: the collector registered under a name fills a heap,
 * which then goes out as one letter, or as none if the heap stayed empty.
 */
#include "sample/server/Leftovers.h"

#include "sample/server/Mail.h"
#include "sample/server/Presents.h"

std::map<std::string, sample::Leftovers>& sample::leftovers() {
    static std::map<std::string, Leftovers> all;
    return all;
}

bool sample::sendLeft(Client& client, const std::string& name) {
    static std::set<std::string> s_collected;  // just now
    const auto row = leftovers().find(name);
    if (row == leftovers().end()) return true;
    // Collecting may read the same record and so come back here for the same user and name. That
    // inner call finds the mark and gets false, which ends the circle.
    const auto [mark, isFirst] = s_collected.insert(client.user + name);
    if (!isFirst) return false;
    Heaps left;
    row->second.collect(client, left);
    s_collected.erase(mark);
    sendLeft(client, row->second.title(client), left);
    return true;
}

void sample::sendLeft(Client& client, const std::string& title, const Heaps& left) {
    if (left.goods.empty()) return;
    send(client.server, client.user,
         {.title = title, .body = "This was still yours.", .goods = written(left.goods)});
}
