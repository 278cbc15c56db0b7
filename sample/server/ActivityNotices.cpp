// The board of notices, as a document that the game reads when it starts.
#include <tinyxml2.h>

#include "sample/server/Server.h"
#include "sample/server/Table.h"

PAGE(events, "/events") {
    const std::string address = "http://127.0.0.1:" + std::to_string(server.port());
    tinyxml2::XMLDocument document;
    auto* report = document.InsertEndChild(document.NewElement("Report"))->ToElement();
    report->InsertNewChildElement("isOpen")->SetText(0);  // the hub doesn't open by itself
    auto* notices = report->InsertNewChildElement("ActivityReport");
    for (sample::Row row : sample::table("ActivityNotices")) {
        auto* notice = notices->InsertNewChildElement("array");
        for (const auto* field = row->FirstAttribute(); field; field = field->Next()) {
            const bool isPage = std::string_view(field->Name()) == "Url";
            notice->InsertNewChildElement(field->Name())->SetText(((isPage ? address : "") + field->Value()).c_str());
        }
    }
    tinyxml2::XMLPrinter text;
    document.Print(&text);
    return text.CStr();
}
