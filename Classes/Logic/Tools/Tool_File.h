// The writable folder, and small files of the signed-in account in it.
#pragma once
#include "engine/Std.h"

const std::string& GetWritablePath();  // ends in "/"
void CreateFolder(const std::string& name);
void DelFile(const std::string& path);
bool Tool_RemoveDir(const std::string& path);  // with all its content
void SaveLocalData(const std::string& name, const std::string& text);
std::string LoadLocalData(const std::string& name);  // "" if it was never saved
void Screenshot();                                   // into "screenshot.jpg"
