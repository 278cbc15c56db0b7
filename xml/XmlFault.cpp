/*
 * Words the faults of XML files for the log. XmlFault describes a document that didn't parse; an
 * XmlReading follows a document while its values are read. The innermost living XmlReading is in
 * s_reading, which the static methods use, so readers needn't pass it along. Note marks the
 * elements that were asked for, and TellUnread, called after the reading, compares the marks.
 */
#include "xml/XmlFault.h"

#include "engine/Log.h"

using namespace tinyxml2;

std::string XmlFault(const std::string& file, const XMLDocument& document) {
    const std::string all = document.ErrorStr(), mark = ": ";  // behind it, if anything: the element
    const std::string fault = file + ':' + std::to_string(document.ErrorLineNum()) + mark + document.ErrorName();
    // The details follow the first mark in ErrorStr; without one, the line ends at the error's
    // name.
    const size_t element = all.find(mark);
    return element == all.npos ? fault : fault + all.substr(element);
}

static XmlReading* s_reading = nullptr;

// The file name and the document are held by reference and must outlive this object. Nested
// readings form a stack, so they have to end in reverse order.
XmlReading::XmlReading(const std::string& file, const XMLDocument& document)
    : m_file(file), m_document(document), m_outer(std::exchange(s_reading, this)) {}

XmlReading::~XmlReading() { s_reading = m_outer; }

// Whoever reads a number has only its text, so the attribute is looked for. That takes its time: if a whole column is
// wrong, its first rows tell so.
void XmlReading::TellNoNumber(const char* text) {
    constexpr size_t Enough = 20;
    struct Search : XMLVisitor {
        using XMLVisitor::VisitEnter;
        // Values are compared by address, so only the pointer that the attribute itself gave out
        // is found, not a copy of the text.
        bool VisitEnter(const XMLElement&, const XMLAttribute* first) override {
            for (const XMLAttribute* attribute = first; attribute; attribute = attribute->Next())
                if (attribute->Value() == text) found = attribute;
            return !found;
        }
        const char* text;
        const XMLAttribute* found = nullptr;
    } search;
    search.text = text;
    // The set holds addresses: an attribute read twice is told once, while equal words in two
    // attributes count as two.
    if (!s_reading || s_reading->m_told.size() == Enough || !s_reading->m_told.insert(text).second) return;
    s_reading->m_document.Accept(&search);
    if (!search.found) return;
    engine::log("%s:%d: %s=\"%s\" is no number and counts as 0", s_reading->m_file.c_str(), search.found->GetLineNum(),
                search.found->Name(), text);
}

// The document is the loader's own, which throws it away once the table is read.
void XmlReading::Note(const XMLElement* read) { const_cast<XMLElement*>(read)->SetUserData(s_reading); }

// A row counts as read when it or anything below it bears a mark from Note.
static bool isRead(const XMLElement& row) {
    if (row.GetUserData()) return true;
    const XMLElement* child = row.FirstChildElement();
    while (child && !isRead(*child)) child = child->NextSiblingElement();
    return child;
}

void XmlReading::TellUnread() const {
    struct Search : XMLVisitor {
        using XMLVisitor::VisitEnter;
        bool VisitEnter(const XMLElement& group, const XMLAttribute*) override {
            std::map<std::string_view, const XMLElement*> unread;
            bool hasRead = false;
            for (const XMLElement* row = group.FirstChildElement(); row; row = row->NextSiblingElement()) {
                const bool isKnown = isRead(*row);
                hasRead |= isKnown;
                // Only the first row of each unknown name is kept, so a hundred of them make one
                // line in the log.
                if (!isKnown) unread.try_emplace(row->Name(), row);
            }
            if (hasRead)
                for (const auto& [name, first] : unread)
                    engine::log("%s:%d: no row is called <%s> here", file, first->GetLineNum(), first->Name());
            // Without a read child nothing deeper was read either, so the walk can leave out this
            // branch.
            return hasRead;
        }
        const char* file;
    } search;
    search.file = m_file.c_str();
    m_document.Accept(&search);
}
