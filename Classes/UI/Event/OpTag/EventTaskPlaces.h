#pragma once

// Opens the screen on which a task of the week is done, in place of the hub; says why it can't.
void GoToEventTask(int place);
