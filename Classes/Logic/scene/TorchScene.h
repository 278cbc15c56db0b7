#pragma once
#include "Classes/Logic/scene/IScene.h"

class Hero;

// Battles of heroes against heroes, without a city. The map's file says where both camps stand, and which of the map's
// nodes appear with each round.
class TorchScene : public IScene {
  public:
    void Init(int map);
    void ResetAll() override;
    void AddHero(Hero* hero, int camp, int place);  // place: one of the camp's places
    void AddHeroEx(Hero* hero, int camp);           // on the hero's present cell
    void ShowMapNode(int group);                    // shows the groups up to this one, and hides the others
    void PlaySendSoldierEffect(int x, int y);

  private:
    void _enter(Hero* hero, engine::Point at, int direction);
    bool _removeFromMap(INode* node) { return m_map->RemoveNode(node); }
    std::map<int, engine::Point> m_places;  // cells, by camp and place
    std::multimap<u16, u16> m_groups;       // the map's nodes
};
