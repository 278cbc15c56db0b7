#pragma once

// The control under a window that darkens the screens below and takes their touches.
constexpr const char* Shade = "Shade987654";
