// The settings file, user.tp.
#pragma once

void _openLocalFile();
void SaveLocalFile();
