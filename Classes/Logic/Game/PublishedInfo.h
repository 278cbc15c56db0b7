// What the operators publish over HTTP beside the server configuration.
#pragma once
#include "engine/Std.h"

// How the activity report writes its times.
struct EventUrlData {
    i64 start = 0, end = 0;
    bool open = false;
    i8 timeZone = 0, timeZoneSkew = 0;  // hours
    i64 offset() const { return -3600 * (timeZone + timeZoneSkew); }
};
extern EventUrlData g_bEventUrlData;

struct AppPromotionInfo {
    static constexpr int Requested = -2;
    std::string id, title, content, image, localImage, clickUrl, targetApp, pointName;
    int points = 0;
    int state = 0;  // the answer's error code
};
extern AppPromotionInfo g_AppPromotionInfo;
extern bool g_bAppPromotionNotice;
