#pragma once
#include "engine/Std.h"

class BaseFrame;
class Building;

// The building that a window shows: null as soon as the building doesn't exist any more.
class ShownBuilding {
  public:
    explicit ShownBuilding(BaseFrame* window);
    ~ShownBuilding();
    ShownBuilding(const ShownBuilding&) = delete;
    ShownBuilding& operator=(Building* building) { return m_building = building, *this; }
    operator Building*() const { return m_building; }
    Building* operator->() const { return m_building; }
    Building* get() const { return m_building; }

    static void CloseWindows(const Building* building);  // called before the building goes
    static void Forget(const void* object);              // called by the destructor of the building

  private:
    BaseFrame* const m_window;
    Building* m_building = nullptr;
    static inline std::vector<ShownBuilding*> s_all;
};
