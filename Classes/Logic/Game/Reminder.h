#pragma once
#include "platform/PlatformImpl.h"

// Sets a notice on the device for the end of something that takes time; does nothing if that is already over.
inline void RemindWhenOver(E_NotificationType kind, int id, float seconds, const std::string& text) {
    if (seconds > 10)
        PlatformImpl::CreateNotification(kind, id, text, static_cast<int>(seconds + 10));
    else
        PlatformImpl::DeleteNotification(kind, id);
}
