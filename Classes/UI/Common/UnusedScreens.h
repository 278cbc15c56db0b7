#pragma once

class BaseFrame;

// Before a login: screens that are neither shown nor on the stack go, since the player, the heroes and the buildings
// that they point to go, too. Their Single makes each anew on use.
void DeleteUnusedScreens();
void ForgetScreen(const BaseFrame* deleted);  // by its destructor
