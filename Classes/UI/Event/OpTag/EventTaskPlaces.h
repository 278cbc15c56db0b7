#pragma once

// Closes the hub and opens the screen where a task of the week is done, or says why that can't be opened.
void GoToEventTask(int place);
