#pragma once
#include "engine/Std.h"

class BaseFrame;

// All screens by the names of their classes. A screen's Single<T> registers the screen here.
class Screens {
  public:
    struct Screen {
        BaseFrame* (*get)();       // makes the screen on first use
        BaseFrame* (*existing)();  // null before the first use
        void (*forget)();          // after the screen was deleted: the next use makes a new one
    };
    using List = std::map<std::string, Screen, std::less<>>;
    static void Add(const std::type_info& type, Screen screen);
    static const List& All() { return _all(); }
    static BaseFrame* Get(std::string_view className);       // null: no such screen is built yet
    static BaseFrame* Existing(std::string_view className);  // null: the screen wasn't used yet
    static std::string ClassName(const std::type_info& type);

  private:
    static List& _all();
};
