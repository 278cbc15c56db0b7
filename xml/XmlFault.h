// What is wrong in an XML file, for whoever writes it.
#pragma once
#include <tinyxml2.h>

#include "engine/Std.h"

// "kq_data/Magic.xml:2: XML_ERROR_MISMATCHED_ELEMENT: XMLElement name=Magic", of a document in its error state
std::string XmlFault(const std::string& file, const tinyxml2::XMLDocument& document);

// As long as it lives, the log names what the file gives for a number and isn't one.
class XmlReading {
  public:
    XmlReading(const std::string& file, const tinyxml2::XMLDocument& document);
    ~XmlReading();
    XmlReading(const XmlReading&) = delete;

    static void TellNoNumber(const char* text);  // an attribute's value; other texts are left alone
    static void Note(const tinyxml2::XMLElement* read);
    void TellUnread() const;  // rows whose name the table doesn't know, beside others that it has read

  private:
    const std::string& m_file;
    const tinyxml2::XMLDocument& m_document;
    mutable std::set<const char*> m_told;
    XmlReading* const m_outer;  // a table may need another one while it is read
};
