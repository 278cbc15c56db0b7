#pragma once
#include "Classes/Logic/scene/IScene.h"

class Hero;

// Heroes fight hero against hero, without a city. The map's file says where both camps stand, and which of its own
// nodes come with each round.
class TorchScene : public IScene {
  public:
    void Init(int map);
    void ResetAll() override;
    void AddHero(Hero* hero, int camp, int place);  // at one of the camp's places
    void AddHeroEx(Hero* hero, int camp);           // where he stands already
    void ShowMapNode(int group);                    // and those before it
    void PlaySendSoldierEffect(int x, int y);

  private:
    void _enter(Hero* hero, engine::Point at, int direction);
    bool _removeFromMap(INode* node) { return m_map->RemoveNode(node); }
    std::map<int, engine::Point> m_places;  // cells, by camp and place
    std::multimap<u16, u16> m_groups;       // the map's nodes
};
