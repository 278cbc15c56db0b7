#include "engine/Accelerometer.h"

#include "engine/Jni.h"

namespace engine {

void Accelerometer::listen(Handler<void(float, float)> told) {
    m_told = told;
    jni::tellRenderer("listenToTilt", "(Z)V", {.z = isOn()});
}

}  // namespace engine
