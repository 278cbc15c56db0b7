// The board of notices, as a document that the game reads when it starts.
#include <tinyxml2.h>

#include "sample/server/Notice.h"
#include "sample/server/Table.h"

// The game asks for the board before it says who plays, and in which language: it gets that of the last login.
ENTER(board) { client.server.state["language"] = client.player()["language"]; }

PAGE(events, "/events") {
    const std::string address = "http://127.0.0.1:" + std::to_string(server.port());
    const int language = std::as_const(server.state)["language"].asInt();
    tinyxml2::XMLDocument document;
    auto* report = document.InsertEndChild(document.NewElement("Report"))->ToElement();
    report->InsertNewChildElement("isOpen")->SetText(0);  // the hub doesn't open by itself
    auto* notices = report->InsertNewChildElement("ActivityReport");
    for (sample::Row row : sample::table("ActivityNotices")) {
        auto* notice = notices->InsertNewChildElement("array");
        for (const auto* field = row->FirstAttribute(); field; field = field->Next()) {
            const std::string_view name = field->Name();
            const bool isText = name == "Name" || name == "Time" || name.ends_with("Comment");
            const std::string value = isText ? sample::translated(language, field->Value()) : field->Value();
            notice->InsertNewChildElement(field->Name())->SetText(((name == "Url" ? address : "") + value).c_str());
        }
    }
    tinyxml2::XMLPrinter text;
    document.Print(&text);
    return text.CStr();
}
