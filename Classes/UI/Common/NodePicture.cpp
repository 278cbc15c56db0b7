#include "Classes/UI/Common/NodePicture.h"

#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"

void ShowNode(D_Control* holder, engine::Node* node, float scale) {
    if (!holder || !node) return;
    node->setAnchor({});
    node->setScale(node->getScaleX() * scale * D_UI::m_pThis->GetFixedScale());
    node->setPosition(holder->_width() / 2, holder->_height() / 2);
    holder->removeAllChildren();
    holder->addChild(node);
    holder->setVisible(true);
}
