/*
 * Reads and writes small XML lists in which each child of the root is one record. readLocalFile
 * hands the elements to a callback, and the readKey and readEntry overloads take key and value out
 * of them; LocalFileWriter gathers new elements, which writeEntry fills. A readEntry and its
 * writeEntry must agree on the attribute names, or saved values are lost on the next load.
 */
#include "localdata/LocalFile.h"

#include <tinyxml2.h>

#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Files.h"

using tinyxml2::XMLElement;

// A missing attribute leaves the value as it was, so the caller's default stays.
static bool read(const XMLElement& element, const char* name, std::string& value) {
    const char* text = element.Attribute(name);
    if (text) value = text;
    return text;
}

static bool read(const XMLElement& element, const char* name, i32& value) {
    const char* text = element.Attribute(name);
    // Text that isn't a number gives 0 and still counts as found.
    if (text) value = atoi(text);
    return text;
}

bool readEntry(const XMLElement& element, const char* name, std::string& value) { return read(element, name, value); }
bool readEntry(const XMLElement& element, const char* name, i32& value) { return read(element, name, value); }
void writeEntry(XMLElement& element, const char* name, const std::string& value) {
    element.SetAttribute(name, value.c_str());
}
void writeEntry(XMLElement& element, const char* name, i32 value) { element.SetAttribute(name, value); }

// Adds to the texts already there, so under Twice::Joined two elements with two and three texts
// give five. A child without BuildingPos adds an empty text, which keeps the later ones in their
// places.
bool readEntry(const XMLElement& element, const char*, UserXmlStrData& value) {
    read(element, "HomeLayoutIndex", value.nIndex);
    for (auto* text = element.FirstChildElement(); text; text = text->NextSiblingElement())
        read(*text, "BuildingPos", value.vecStr.emplace_back());
    return true;
}

void writeEntry(XMLElement& element, const char*, const UserXmlStrData& value) {
    element.SetAttribute("HomeLayoutIndex", value.nIndex);
    for (const std::string& text : value.vecStr)
        element.InsertNewChildElement("Building")->SetAttribute("BuildingPos", text.c_str());
}

bool readEntry(const XMLElement& element, const char*, UserXmlStrData_MultiPve& value) {
    // Read before the return, because || would skip the heroes once MagicId is found.
    const bool heroes = read(element, "Heros", value.strHeros);
    return read(element, "MagicId", value.nMagicId) || heroes;
}

void writeEntry(XMLElement& element, const char*, const UserXmlStrData_MultiPve& value) {
    element.SetAttribute("Heros", value.strHeros.c_str());
    element.SetAttribute("MagicId", value.nMagicId);
}

bool readEntry(const XMLElement& element, const char*, UserXmlStrData_TDGuide& value) {
    const bool manual = read(element, "ManualGuide", value.nManualGuide);
    const bool battle = read(element, "BattleGuide", value.nBattleGuide);
    return read(element, "UpgradeGuide", value.nUpgradeGuide) || manual || battle;
}

void writeEntry(XMLElement& element, const char*, const UserXmlStrData_TDGuide& value) {
    element.SetAttribute("BattleGuide", value.nBattleGuide);
    element.SetAttribute("ManualGuide", value.nManualGuide);
    element.SetAttribute("UpgradeGuide", value.nUpgradeGuide);
}

bool readEntry(const XMLElement& element, const char* name, PushConfigData& value) {
    std::string text;
    read(element, name, text);
    // The text "3,1,0;5,0,1" gives type 3 with bOpen set and type 5 with bPush set. Items with
    // fewer than three fields are dropped.
    for (const std::string& item : SplitStdString(text, ";")) {
        const auto fields = SplitStdString(item, ",");
        if (fields.size() >= 3)
            value.vecInfo.push_back({u32(atoi(fields[0].c_str())), fields[1] == "1", fields[2] == "1"});
    }
    return true;
}

void writeEntry(XMLElement& element, const char* name, const PushConfigData& value) {
    std::string text;
    for (const PushConfigInfo& info : value.vecInfo) {
        if (!text.empty()) text += ';';
        text += std::to_string(info.nType) + (info.bOpen ? ",1" : ",0") + (info.bPush ? ",1" : ",0");
    }
    element.SetAttribute(name, text.c_str());
}

// The unnamed pointer only selects the overload for the key's type. Elements without the key share
// the id 0.
i64 readKey(const XMLElement& element, const char* name, i64*) {
    const char* text = element.Attribute(name);
    return text ? strtoll(text, nullptr, 10) : 0;
}

std::string readKey(const XMLElement& element, const char* name, std::string*) {
    std::string key;
    read(element, name, key);
    return key;
}

bool readLocalFile(const std::string& path, const std::function<void(const XMLElement&)>& entry) {
    const auto* files = engine::Files::instance();
    const std::string file = path.starts_with('/') ? path : files->getWritablePath() + path;
    const auto text = files->exists(file) ? files->read(file) : std::nullopt;
    if (!text) return false;
    tinyxml2::XMLDocument document(true, tinyxml2::COLLAPSE_WHITESPACE);
    document.Parse(text->data(), text->size());
    const XMLElement* root = document.RootElement();
    const XMLElement* element = root ? root->FirstChildElement() : nullptr;
    // A text that can't be parsed leaves no root, so it is treated like an empty list and the
    // callback isn't called.
    if (!element) return false;
    for (; element; element = element->NextSiblingElement()) entry(*element);
    return true;
}

struct LocalFileWriter::Document {
    tinyxml2::XMLDocument xml;
    XMLElement* list;
};

LocalFileWriter::LocalFileWriter() : m_document(new Document) {
    m_document->xml.InsertEndChild(m_document->xml.NewDeclaration());
    m_document->list = m_document->xml.NewElement("List");
    m_document->xml.InsertEndChild(m_document->list);
}

// Defined here, where Document is complete, because the unique_ptr has to delete it.
LocalFileWriter::~LocalFileWriter() = default;

XMLElement& LocalFileWriter::add(const char* key, i64 id) { return add(key, std::to_string(id)); }

// The document owns the element, so the reference is valid only as long as the writer lives.
XMLElement& LocalFileWriter::add(const char* key, const std::string& id) {
    XMLElement* element = m_document->list->InsertNewChildElement("User");
    element->SetAttribute(key, id.c_str());
    return *element;
}

bool LocalFileWriter::write(const std::string& path) const {
    tinyxml2::XMLPrinter printer;
    m_document->xml.Print(&printer);
    // CStrSize counts the closing zero, which must not get into the file: 100 characters are
    // reported as 101.
    return engine::Files::instance()->write(path, {printer.CStr(), size_t(printer.CStrSize() - 1)});
}
