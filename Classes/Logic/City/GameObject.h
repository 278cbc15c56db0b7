#pragma once
#include "engine/Std.h"
#include "map/NodeData.h"

enum E_GameObjectType : i32 {
    Object_None = 0,
    Object_Building = 2,
    Object_Soldier = 3,
    Object_Hero = 4,
    Object_Magic = 5,
    Object_Pet = 6,
    Object_Goblin = 9,
    Object_Protector = 10,
};

// Whatever stands on a map and belongs to a player. GameObjectManager makes and destroys all of them but goblins.
class GameObject : public NodeData {
  public:
    explicit GameObject(E_GameObjectType type = Object_None) : type(type) {}
    GameObject(const GameObject&) = delete;
    GameObject& operator=(const GameObject&) = delete;
    virtual ~GameObject();

    virtual void SetBaseID(u16 baseId) { this->baseId = baseId; }
    virtual u8 GetSkinMarkID() const { return 1; }
    void SetPos(u16 x, u16 y) {
        this->x = x;
        this->y = y;
    }

    const E_GameObjectType type;
    u16 baseId = 0;    // its row in the static data
    i32 id = 0;        // given by the server
    u16 x = 0, y = 0;  // its map cell
};
