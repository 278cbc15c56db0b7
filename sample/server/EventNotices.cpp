// Notices of the hub: a document has their texts and pictures, and below some there is a gift or a way to somewhere.
#include <tinyxml2.h>

#include "sample/server/Activities.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int Welcome = 131, Altar = 132;
enum E_Way : u8 { Plain, Gift, Screen };

void tell(Client& client, int id) {
    Row row = sample::activity(id);
    const std::vector<sample::Goods> gift = sample::goods(row->Attribute("Gift"));
    const bool isClaimed = sample::stateOfActivity(client, id)["claimed"].asBool();
    Message message(6054, 160);
    message.set<u32>(20, gift.empty() ? 0 : u32(gift[0].amount)).set<u8>(152, u8(id));
    message.set<u8>(153, !gift.empty() ? Gift : row->Attribute("Screen") ? Screen : Plain);
    message.set<u8>(154, u8(row->IntAttribute("Screen"))).set<u8>(155, isClaimed);
    client.send(message.set<u8>(156, gift.empty() || isClaimed));
}

void add(tinyxml2::XMLElement& parent, const char* name, const std::string& text) {
    parent.InsertNewChildElement(name)->SetText(text.c_str());
}

}  // namespace

PAGE(notices, "/notices") {
    enum { Text = 1, Picture };
    const std::string address = "http://127.0.0.1:" + std::to_string(server.port());
    tinyxml2::XMLDocument document;
    auto* notices = document.InsertEndChild(document.NewElement("Notices"))->ToElement()->InsertNewChildElement("All");
    for (Row row : sample::table("Activities")) {
        if (!row->Attribute("Picture")) continue;
        auto* notice = notices->InsertNewChildElement("Notice");
        add(*notice, "MarkId", row->Attribute("Id"));
        add(*notice, "Title", row->Attribute("Name"));
        auto* list = notice->InsertNewChildElement("List");
        for (const auto& [type, content] :
             {std::pair(Picture, address + row->Attribute("Picture")), {Text, std::string(row->Attribute("Text"))}}) {
            auto* item = list->InsertNewChildElement("Item");
            add(*item, "Type", std::to_string(type));
            add(*item, "Content", content);
        }
    }
    tinyxml2::XMLPrinter text;
    document.Print(&text);
    return text.CStr();
}

ACTIVITY_NEWS(131) { return !sample::stateOfActivity(client, Welcome)["claimed"].asBool(); }
ACTIVITY(131) { tell(client, Welcome); }
ACTIVITY(132) { tell(client, Altar); }

ANSWER(6066) {
    enum : u8 { Done, ClaimedBefore = 3 };
    const int id = request.get<u8>(16);
    Row row = sample::activity(id);
    if (!row || !row->Attribute("Gift")) return;
    const bool wasClaimed = std::exchange(sample::stateOfActivity(client, id)["claimed"], true).asBool();
    if (!wasClaimed) award(client, sample::goods(row->Attribute("Gift")));
    client.send(Message(6067, 8).set<u8>(4, wasClaimed ? ClaimedBefore : Done).set<u8>(5, u8(id)).set<u8>(6, 1));
}
