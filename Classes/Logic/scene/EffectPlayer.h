#pragma once
#include "map/INode.h"

// A line of xml/act/effect.xml; the meaning of the values depends on the type.
struct EffectActionData {
    enum E_Type { Type_Shake, Type_Eject, Type_Border, Type_FullScreen };
    int type = -1;
    std::array<float, 15> values{};
    float operator()(int number) const { return values[number - 1]; }
};

// Effects that take the whole screen or throw units about: the ground shakes, units fly off, frost creeps in from the
// edges, a picture covers everything.
class EffectPlayer : public engine::Ref {
  public:
    static EffectPlayer* GetInstance();
    void Play(INode* node, int id);  // only effects in which units fly off need a node
    void RemoveEffect(int id);
    void Clear();

    static void Shake(engine::Node* target, int amplitude, float decay);
    void Eject(INode* node, int height, float seconds, bool removeAtEnd);
    static void PlayFullSceneNode(int nodeId, engine::Size design);

  private:
    EffectPlayer();
    void ShowSceneNode(int id, const EffectActionData& data);

    std::map<int, EffectActionData> m_effects;
    std::map<int, engine::Ptr<engine::Node>> m_borders;  // borders that are on the screen
};
