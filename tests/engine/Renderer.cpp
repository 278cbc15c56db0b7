/*
 * Counts the draw calls for 3000 sprites and changes a few of them step by step to see what splits
 * a call. The changes stay in place, so each expected number builds on the one before.
 */
#include "engine/Renderer.h"

#include "engine/Director.h"
#include "engine/Shader.h"
#include "engine/Sprite.h"
#include "tests/support/Allocations.h"

using namespace engine;

namespace {

int drawCalls() {
    for (int i = 0; i < 8; ++i) Director::instance()->frame(1 / 60.f);  // without a display only some frames are drawn
    return Director::instance()->renderer().drawCalls();
}

}  // namespace

TEST(Renderer, DrawsWhatSharesTextureBlendingAndShaderAtOnce) {
    Director& director = *Director::instance();
    director.setSurface(Size(100, 100), false);
    director.runWithScene(Scene::create());
    Node* scene = director.getRunningScene();
    Ptr<Texture> sheet = Texture::createTarget(8, 8);
    std::vector<Sprite*> sprites;
    // The positions fill 30 rows of 100 inside the surface. The sprites show different parts of
    // one texture, which must not split the call.
    for (int i = 0; i < 3000; ++i) {
        sprites.push_back(Sprite::create(sheet, Rect(i % 8, 0, 1, 1)));
        sprites.back()->setPosition(i % 100, i / 100);
        scene->addChild(sprites.back());
    }
    EXPECT_EQ(drawCalls(), 1);

    // The frames drawn above have already grown the buffers; from then on a frame may not
    // allocate.
    EXPECT_EQ(allocationsDuring(drawCalls), 0);

    // A different blending in the middle gives three calls: the sprites before, this one, and
    // those after.
    sprites[1000]->setBlend({Blend::One, Blend::One});
    EXPECT_EQ(drawCalls(), 3);
    // The gray shader joins the call around it, while the shader made below splits its run and
    // adds two.
    sprites[2500]->setShader(ShaderCache::instance()->get(Shader::Gray));
    EXPECT_EQ(drawCalls(), 3);
    sprites[2000]->setShader(Shader::create("", ""));
    EXPECT_EQ(drawCalls(), 5);
    // Goes from the last sprite backwards, so with the sheet already in the call, sprite 2999 is
    // the one that finds no room.
    for (size_t i = 0; i < Renderer::MostTextures; ++i) sprites[2999 - i]->setTexture(Texture::createTarget(8, 8));
    EXPECT_EQ(drawCalls(), 6) << "the last one is a texture too many";
    sprites[2999]->setPosition(500, 0);  // out of sight
    EXPECT_EQ(drawCalls(), 5);
}
