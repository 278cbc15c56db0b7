#pragma once

class BaseFrame;

// Shared by the login and the loading screen: the button of the support, the version, and the age rating if there is
// one.
namespace SupportButton {

void Bind(BaseFrame& screen);
void SetText(BaseFrame& screen);

}  // namespace SupportButton
