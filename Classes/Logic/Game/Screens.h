#pragma once
#include "engine/Std.h"

class BaseFrame;

// The screens by their classes' names: a screen's Single<T> enters it here.
class Screens {
  public:
    struct Screen {
        BaseFrame* (*get)();       // made on first use
        BaseFrame* (*existing)();  // null before
        void (*forget)();          // it was deleted: the next use makes it anew
    };
    using List = std::map<std::string, Screen, std::less<>>;
    static void Add(const std::type_info& type, Screen screen);
    static const List& All() { return _all(); }
    static BaseFrame* Get(std::string_view className);       // null: no such screen is built yet
    static BaseFrame* Existing(std::string_view className);  // null: not used yet
    static std::string ClassName(const std::type_info& type);

  private:
    static List& _all();
};
