#pragma once
#include "engine/Handler.h"
#include "engine/Ref.h"
#include "map/NormalMap.h"

// What happens on one map.
class IScene : public engine::Ref {
  public:
    NormalMap* GetMapLayer() const { return m_map; }
    virtual void ResetAll() {}  // removes what was added during this visit
    virtual void SetNodePosiont(INode* node, int x, int y, int direction);
    virtual void RemoveBase(INode*) {}  // when a building was destroyed
    virtual void OnFrame(float) {}
    void SetEnterFrameCallback(engine::Handler<void(float)> called) { m_enterFrame = called; }

  protected:
    void _setMap(int id, int kind, bool loadAll);
    engine::Ptr<NormalMap> m_map;

  private:
    void _onEnterFrame(float dt);
    engine::Handler<void(float)> m_enterFrame;
};
