#pragma once
#include "map/TellingNode.h"

// A node that shows another one through the shape of a third. It can also show a picture of its logical parent.
class MaskNode : public TellingNode {
  public:
    void stop() override;
    void ResumeActions() override;
    virtual INode* GetStencilNode() const { return m_stencil; }
    virtual engine::Node* GetChildNode() const { return m_part; }

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    bool _partEnded(INode*);
    static INode* _makeNode(int nodeId);
    engine::Node* _pictureOfParent();
    engine::Ptr<engine::Node> m_part;
    engine::Ptr<INode> m_stencil;
    engine::Node* m_clip = nullptr;
};
