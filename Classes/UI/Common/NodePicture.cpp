/*
 * Puts a node into a control at a given scale, with a shader for grey or very small pictures, and
 * makes building nodes that can be shown this way. GetBuildingPicture may return null, which
 * ShowNode accepts: the control then keeps what it held.
 */
#include "Classes/UI/Common/NodePicture.h"

#include "engine/Shader.h"
#include "map/NodeManager.h"
#include "map/NodeScale.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

// For pictures that are drawn much smaller than they are: each pixel gets the average colour of all that it covers.
static Shader* smallPictures() {
    constexpr const char* Name = "Shader_SmallPictures";
    if (Shader* shader = ShaderCache::instance()->get(Name)) return shader;
    // Takes 4 x 4 samples within the pixel, at -0.375, -0.125, 0.125 and 0.375 of its width and
    // height, and divides their sum by 16.
    Shader* shader = Shader::create(nullptr, R"(
#extension GL_OES_standard_derivatives : enable
precision highp float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
void main() {
    vec2 right = dFdx(v_texCoord) / 4.0, up = dFdy(v_texCoord) / 4.0;
    vec4 sum = vec4(0.0);
    for (int x = 0; x < 4; ++x)
        for (int y = 0; y < 4; ++y)
            sum += texture2D(u_texture, v_texCoord + right * (float(x) - 1.5) + up * (float(y) - 1.5));
    gl_FragColor = v_color * sum / 16.0;
})");
    // A shader that could not be created isn't stored, so the next call tries again.
    if (shader) ShaderCache::instance()->add(Name, shader);
    return shader;
}

// Goes through all descendants, since a figure may consist of several nodes.
static void setShader(Node* node, Shader* shader) {
    node->setShader(shader);
    for (Node* child : node->getChildren()) setShader(child, shader);
}

void ShowNode(D_Control* holder, Node* node, float scale, bool isGrey) {
    constexpr float Small = 0.5f;
    if (!holder || !node) return;
    // Grey wins over small: a grey picture at scale 0.3 gets no averaging.
    if (isGrey)
        setShader(node, ShaderCache::instance()->get(Shader::Gray));
    else if (scale < Small)
        setShader(node, smallPictures());
    node->setAnchor({});
    // Multiplies the scale the node already has, so 0.5 shown at 0.4 becomes 0.2 before the fixed
    // scale. Showing the same node twice would shrink it twice.
    node->setScale(node->getScaleX() * scale * D_UI::m_pThis->GetFixedScale());
    node->setPosition(holder->_width() / 2, holder->_height() / 2);
    holder->removeAllChildren();
    holder->addChild(node);
    holder->setVisible(true);
}

Node* GetBuildingPicture(int id, int level) {
    INode* node = NodeManager::GetInstance()->GetNode(id, level);
    if (!node) return nullptr;
    node->PlayWithoutMap();
    node->Play(0);
    node->setScale(NodeScale::base);
    return node;
}
