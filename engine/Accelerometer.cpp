/*
 * Keeps the tilt handler and tells the Java side only when listening begins or ends.
 */
#include "engine/Accelerometer.h"

#include "engine/Jni.h"

namespace engine {

void Accelerometer::listen(Handler<void(float, float)> told) {
    const bool wasOn = isOn();
    m_told = told;
    if (isOn() != wasOn) jni::tellRenderer("listenToTilt", "(Z)V", {.z = isOn()});
}

}  // namespace engine
