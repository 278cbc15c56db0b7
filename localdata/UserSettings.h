#pragma once

// The settings file, which keeps the account, sound and display settings and small marks between runs.
bool _openLocalFile();  // false: there is none, the defaults hold
void SaveLocalFile();   // nothing is written before there is an account
