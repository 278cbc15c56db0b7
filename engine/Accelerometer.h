#pragma once
#include "engine/Handler.h"

namespace engine {

// How the device is tilted: to the right and away from the user, each from -1 to 1.
class Accelerometer {
  public:
    static Accelerometer& instance() {
        static Accelerometer accelerometer;
        return accelerometer;
    }
    void listen(Handler<void(float x, float y)> told) { m_told = told; }  // none switches it off
    bool isOn() const { return bool(m_told); }
    void tilted(float x, float y) const {  // by the application layer
        if (m_told) m_told(x, y);
    }

  private:
    Handler<void(float, float)> m_told;
};

}  // namespace engine
