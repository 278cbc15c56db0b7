#pragma once

class BaseFrame;

// Deletes screens that are neither shown nor on the stack. It runs before a login, because they point to the old
// player, heroes and buildings. Their Single makes them anew on use.
void DeleteUnusedScreens();

// The device runs short of memory: pictures that nobody sees go at once, and closed screens when no other is open.
void FreeMemory();

// Called by the screen's constructor and destructor.
void NoteScreen(const BaseFrame* made);
void ForgetScreen(const BaseFrame* deleted);
