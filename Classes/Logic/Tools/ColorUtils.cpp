/*
 * Recolours nodes by swapping their shaders, and tests a sprite for transparency by drawing it
 * into a target of one pixel. The shader for flat colours is compiled on first use and then shared
 * through the cache under its name. Its colour belongs to that shared shader and not to the node.
 */
#include "Classes/Logic/Tools/ColorUtils.h"

#include "engine/Director.h"
#include "engine/Shader.h"
#include "engine/Targets.h"

using namespace engine;

void ColorUtils::AddColorGray(Node* node) {
    if (node) node->setShader(ShaderCache::instance()->get(Shader::Gray));
}

void ColorUtils::RemoveColorGray(Node* node) {
    if (node) node->setShader(nullptr);
}

void ColorUtils::AddColorCover(Node* node, float red, float green, float blue) {
    if (!node) return;
    constexpr const char* Name = "Shader_PositionTextureColorCover";
    Shader* shader = ShaderCache::instance()->get(Name);
    if (!shader) {
        shader = Shader::create(nullptr, R"(
precision mediump float;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform vec3 u_col;
void main() {
    float alpha = texture2D(u_texture, v_texCoord).a;
    gl_FragColor = vec4(u_col * alpha, alpha);
})");
        // Without a shader the node keeps its present look, and the next call tries again.
        if (!shader) return;
        ShaderCache::instance()->add(Name, shader);
    }
    shader->setUniform("u_col", red, green, blue);
    node->setShader(shader);
}

// Draws the sprite's pixel at this point, and looks whether it is transparent.
bool CheckAlphaTouch(Point location, Sprite* sprite) {
    constexpr u8 Faint = 21;
    Affine toPixel = sprite->getParent() ? sprite->getParent()->nodeToWorld() : Affine();
    // Shifts the scene so that the touched point falls into the only pixel: for x = 100.7
    // everything moves by 100.
    toPixel.tx -= std::floor(location.x);
    toPixel.ty -= std::floor(location.y);
    Renderer& renderer = Director::instance()->renderer();
    RenderTexture* pixel = RenderTexture::create(1, 1);
    const bool visible = sprite->isVisible();
    // A hidden sprite would draw nothing and so count as transparent.
    sprite->setVisible(true);
    pixel->beginWithClear(0, 0, 0, 0);
    sprite->visit(renderer, toPixel);
    const u8 red = renderer.readPixel(0, 0)[0];
    pixel->end();
    sprite->setVisible(visible);
    return red < Faint;
}
