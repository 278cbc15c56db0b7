#pragma once
#include <tinyxml2.h>

#include "engine/Geometry.h"
#include "uitoolkit/D_Types.h"
#include "xml/XmlRow.h"

// An element of a layout file. The reader asks for some forty attributes, of which an element has about ten. Hashes of
// the names, made by the compiler, make this fast.
class LayoutElement {
  public:
    struct Name {
        const char* text;
        u32 hash;
        consteval Name(const char* name) : text(name), hash(Hash(name)) {}
    };
    explicit LayoutElement(const tinyxml2::XMLElement* element);

    XmlValue operator()(Name name, double none = 0) const { return {_find(name), none}; }
    bool has(Name name) const { return _find(name); }
    const char* tag() const { return m_element->Name(); }
    const char* name() const;  // never null
    const tinyxml2::XMLElement* element() const { return m_element; }

    XmlValue list(Name name, int count) const;  // numbers with "," between them; empty if there aren't exactly `count`
    std::optional<engine::Color> color(Name name) const;
    std::optional<engine::Point> point(Name name) const;

    // The parts of "{1,ui/a.png}"; empty for any other text.
    std::vector<std::string> form(Name name) const;
    std::pair<D_CtrlImgType, std::string> picture(Name name) const;  // also takes a file name without braces
    std::vector<std::pair<D_CtrlImgType, std::string>> pictures(Name name) const;  // with ";" between them

  private:
    static constexpr size_t Places = 64;
    static constexpr u32 Hash(const char* name) {
        u32 hash = 2166136261;
        for (; *name; ++name) hash = (hash ^ u8(*name)) * 16777619;
        return hash;
    }
    const char* _find(Name name) const;
    const tinyxml2::XMLElement* m_element;
    std::array<const tinyxml2::XMLAttribute*, Places> m_attributes{};
};
