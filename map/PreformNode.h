#pragma once
#include "map/TellingNode.h"

// A composition of pieces of one texture. Each piece has its own time, place and effect.
class PreformNode : public TellingNode {
  public:
    PreformNode() { moveType = 4; }
    ~PreformNode() override { stop(); }
    float MoveTo(float, float x, float y) override;  // plays the status that faces the point
    void stop() override;
    void update(float dt) override;

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    struct Record;
    void PlayData(const Record& record);
    static void PlayNode(engine::Node* node, const Record& record);
    engine::SpriteBatch* m_batch = nullptr;
    const PreformGroup* m_group = nullptr;
    const PreformInfo* m_picture = nullptr;
    float m_elapsed = 0;
    size_t m_next = 0;
};
