#pragma once
#include "engine/Handler.h"

namespace engine {

// The device's tilt: to the right and away from the player, each from -1 to 1.
class Accelerometer {
  public:
    static Accelerometer& instance() {
        static Accelerometer accelerometer;
        return accelerometer;
    }
    void listen(Handler<void(float x, float y)> told);  // a null handler switches the sensor off
    bool isOn() const { return bool(m_told); }
    void tilted(float x, float y) const {  // called by the application layer
        if (m_told) m_told(x, y);
    }

  private:
    Handler<void(float, float)> m_told;
};

}  // namespace engine
