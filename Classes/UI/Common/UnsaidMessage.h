#pragma once
#include <functional>
#include <string>

// What the player would read in a short message while this runs. It stays unsaid.
std::string UnsaidMessage(const std::function<void()>& act);
