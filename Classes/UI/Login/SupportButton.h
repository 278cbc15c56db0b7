#pragma once

class BaseFrame;

// Shared by the login, loading and update screens: the button of the support, which some editions and languages lack,
// the version, and the age rating if there is one.
namespace SupportButton {

void Bind(BaseFrame& screen, bool isAlwaysOffered = false);
void SetText(BaseFrame& screen);

}  // namespace SupportButton
