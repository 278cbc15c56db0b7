#pragma once
#include <functional>
#include <string>

// Runs `act`, and returns the short message that it would have shown to the player. The message isn't shown.
std::string UnsaidMessage(const std::function<void()>& act);
