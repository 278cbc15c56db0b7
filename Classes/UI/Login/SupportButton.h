#pragma once

class BaseFrame;

// What the login and the loading screen share: the way to the support, the version, and the age rating where there is
// one.
namespace SupportButton {

void Bind(BaseFrame& screen);
void SetText(BaseFrame& screen);

}  // namespace SupportButton
