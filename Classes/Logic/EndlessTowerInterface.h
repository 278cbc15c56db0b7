/*
 * Gives access to one shared object for the battles of the endless tower, created when Instance is
 * first called.
 */
#pragma once
#include "engine/Log.h"

// Battles of the endless tower.
class EndlessTowerInterface {
  public:
    static EndlessTowerInterface* Instance() {
        static EndlessTowerInterface tower;
        return &tower;
    }
    void Run() { Unbuilt("EndlessTowerInterface::Run"); }
    int GetCurrFPS() { return Unbuilt("EndlessTowerInterface::GetCurrFPS"); }
};
