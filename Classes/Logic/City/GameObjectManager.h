#pragma once
#include "Classes/Logic/City/GameObject.h"
#include "Classes/Logic/Tools/Single.h"

// Makes and owns the heroes, soldiers, buildings and magic props of all players.
class GameObjectManager {
  public:
    static inline Single<GameObjectManager> m_pThis;

    GameObject* CreateObject(E_GameObjectType type, u16 baseId);  // null: the static data lack the id
    template <class Object>
    Object* Create(u16 baseId) {
        return static_cast<Object*>(CreateObject(Object::Type, baseId));
    }
    bool DestoryObject(GameObject* object);          // false: the object isn't one of these
    void UnBindNode(NodeData* object, INode* node);  // the node may already be gone
    int GetObjectCout() const { return static_cast<int>(m_objects.size()); }
    void PrintObjLog(int from) const;

  private:
    std::set<NodeData*> m_objects;
};
