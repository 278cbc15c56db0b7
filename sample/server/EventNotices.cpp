// Notices of the hub: a document has their texts and pictures, and below some there is a gift or a way to somewhere.
#include <tinyxml2.h>

#include "Classes/Net/NetCenter/AcNoticeHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// The ACTIVITY lines near the end repeat these ids as literals, so a changed id has to change in
// both places.
constexpr int Welcome = 131, Altar = 132, Poker = 133;

// Needs an id that the table has. A row with both Gift and Screen goes out as a gift, since that
// is tested first, but its screen number is sent all the same.
void tell(Client& client, int id) {
    Row row = sample::activity(id);
    const std::vector<sample::Goods> gift = sample::goods(row->Attribute("Gift"));
    // Without a gift there is nothing to claim, so the notice counts as seen at once; with one,
    // only after the claim.
    const bool isClaimed = sample::stateOfActivity(client, id)["claimed"].asBool();
    Filled<MSG_RESP_AC_TAG_NOTICE> told({.activity = u8(id),
                                         .way = !gift.empty()              ? Notice_Gift
                                                : row->Attribute("Screen") ? Notice_Screen
                                                                           : Notice_Plain,
                                         .screen = u8(row->IntAttribute("Screen")),
                                         .isClaimed = isClaimed,
                                         .isSeen = gift.empty() || isClaimed});
    told->amount = gift.empty() ? 0 : u32(gift[0].amount);
    client.send(told);
}

// The element keeps its own copy of the text, so a temporary may be passed; special characters are
// escaped when the document is printed.
void add(tinyxml2::XMLElement& parent, const char* name, const std::string& text) {
    parent.InsertNewChildElement(name)->SetText(text.c_str());
}

}  // namespace

PAGE(notices, "/notices") {
    enum { Text = 1, Picture };
    const std::string address = "http://127.0.0.1:" + std::to_string(server.port());
    // Text that doesn't begin with a number gives language 0.
    const int language = atoi(sample::parameter(target, "language").c_str());
    tinyxml2::XMLDocument document;
    auto* notices = document.InsertEndChild(document.NewElement("Notices"))->ToElement()->InsertNewChildElement("All");
    for (Row row : sample::table("Activities")) {
        // Besides leaving out activities that have no notice, this keeps a null pointer out of the
        // string sum below.
        if (!row->Attribute("Picture")) continue;
        auto* notice = notices->InsertNewChildElement("Notice");
        add(*notice, "MarkId", row->Attribute("Id"));
        add(*notice, "Title", sample::translated(language, row->Attribute("Name")));
        auto* list = notice->InsertNewChildElement("List");
        for (const auto& [type, content] : {std::pair(Picture, address + row->Attribute("Picture")),
                                            {Text, sample::translated(language, row->Attribute("Text"))}}) {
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
ACTIVITY(133) { tell(client, Poker); }

ANSWER(MSG_REQUEST_ACNOTTICEREWARD) {
    enum : u8 { Done, ClaimedBefore = 3 };
    const int id = request.activity;
    Row row = sample::activity(id);
    // An id without a row or a gift gets no answer, and nothing is marked as claimed for it.
    if (!row || !row->Attribute("Gift")) return;
    // Marks the claim and reads the old state in one step: the first request finds false and is
    // awarded, a repeated one finds true and gets only result 3.
    const bool wasClaimed = std::exchange(sample::stateOfActivity(client, id)["claimed"], true).asBool();
    if (!wasClaimed) award(client, sample::goods(row->Attribute("Gift")));
    client.send(Filled<MSG_RESP_AC_NOTICE_GAIN>(
        {.result = wasClaimed ? ClaimedBefore : Done, .activity = u8(id), .isSeen = true}));
}
