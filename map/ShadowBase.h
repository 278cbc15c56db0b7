#pragma once
#include "engine/Sprite.h"

class D_Image;
class INode;

// The shadows of many nodes, in one batch. The table xml/node/Shadow.xml tells which shadow a node has.
class ShadowBase : public engine::SpriteBatch {
  public:
    static ShadowBase* create();
    // x = 0: the shadow lies at the node's own place.
    void AddShadow(INode* node, float x = 0, float y = 0);
    void ReplaceShadow(INode* node, float x = 0, float y = 0);
    void RemoveShadow(INode* node);
    static void SetShadowTexture(D_Image* image, int flag, float scale);
};
