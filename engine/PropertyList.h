#pragma once
#include <tinyxml2.h>

#include "engine/Geometry.h"

namespace engine {

// A value of a property list. A missing value reads as 0, false or "".
class PropertyValue {
  public:
    explicit PropertyValue(const tinyxml2::XMLElement* element = nullptr) : m_element(element) {}
    explicit operator bool() const { return m_element; }
    PropertyValue operator[](std::string_view key) const;
    // In the order of the file: each(key, value).
    void each(const std::function<void(const std::string& key, PropertyValue value)>& visit) const;

    std::string text() const;
    float number() const;
    int integer() const { return static_cast<int>(number()); }
    bool boolean() const;
    Point point() const;  // "{x,y}"
    Size size() const;
    Rect rect() const;  // "{{x,y},{width,height}}"

  private:
    const tinyxml2::XMLElement* m_element;
};

class PropertyList {
  public:
    bool readFile(const std::string& name);
    PropertyValue root() const;

  private:
    tinyxml2::XMLDocument m_document;
};

// The picture that a property list names, which lies beside the list. Null if there is none.
class Texture;
Texture* loadTextureBeside(const std::string& plist, const std::string& name);

// The frames of a sheet by name, in the order of its list.
class SpriteFrame;
std::vector<std::pair<std::string, SpriteFrame*>> readSheet(const PropertyList& sheet, Texture* texture);

}  // namespace engine
