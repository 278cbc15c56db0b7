/*
 * A city object of the soldier kind; info is null until SetBaseID looks it up.
 */
#pragma once
#include "Classes/Logic/City/GameObject.h"

struct T_SoldierInfo;

class Soldier : public GameObject {
  public:
    static constexpr E_GameObjectType Type = Object_Soldier;
    Soldier() : GameObject(Type) {}
    void SetBaseID(u16 baseId) override;

    const T_SoldierInfo* info = nullptr;
};
