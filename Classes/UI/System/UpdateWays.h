#pragma once

// Where the notices of a new version lead.
void OpenUpdatePage();   // and ends the game
void LogInAgain();       // from the server configuration on
bool ContinueWithout();  // the update: to the login, or (false) first to the resources that are required anyway
bool NeedsResources();   // the installed package is older than the operators want
