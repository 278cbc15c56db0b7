#pragma once

class BaseFrame;

// Deletes screens that are neither shown nor on the stack. It runs before a login, because they point to the old
// player, heroes and buildings. Their Single makes them anew on use.
void DeleteUnusedScreens();
void ForgetScreen(const BaseFrame* deleted);  // called by the screen's destructor
