#pragma once

// The ways out of the notices about a new version.
void OpenUpdatePage();  // also ends the game
void LogInAgain();      // begins again with the server's configuration
// continues without the update, to the login; false: required resources have to be downloaded first
bool ContinueWithout();
bool NeedsResources();  // true if the installed package is older than the operators require
