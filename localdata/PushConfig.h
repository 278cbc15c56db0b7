#pragma once
#include "engine/Log.h"

enum E_PushConfigType : int;

// Which notices the user wants on his device.
struct PushConfig {
    static void LoadPushConfiData() { Unbuilt("UserLocalData::LoadPushConfiData"); }
    static void UpdatePushConfigPush(E_PushConfigType, bool) { Unbuilt("UserLocalData::UpdatePushConfigPush"); }
};
