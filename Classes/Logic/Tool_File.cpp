/*
 * Takes the writable path from the engine's shared Files object. The other functions pass their
 * names to Unbuilt, and those with a result return what it yields.
 */
#include "Classes/Logic/Tool_File.h"

#include "engine/Files.h"
#include "engine/Log.h"

const std::string& GetWritablePath() { return engine::Files::instance()->getWritablePath(); }
void CreateFolder(const std::string&) { Unbuilt("CreateFolder"); }
void DelFile(const std::string&) { Unbuilt("DelFile"); }
bool Tool_RemoveDir(const std::string&) { return Unbuilt("Tool_RemoveDir"); }
void SaveLocalData(const std::string&, const std::string&) { Unbuilt("SaveLocalData"); }
std::string LoadLocalData(const std::string&) { return Unbuilt("LoadLocalData"); }
void Screenshot() { Unbuilt("Screenshot"); }
