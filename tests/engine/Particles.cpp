/*
 * Reads a particle effect from a property list, checks some of the values, and then runs the
 * effect on the Director in fixed frames of 0.05 s until it is over. The particle count at chosen
 * moments shows the rate, the lifespan and the end.
 */
#include "engine/Particles.h"

#include "engine/Director.h"
#include "tests/support/Canvas.h"
#include "tests/support/Package.h"

using namespace engine;

TEST(ParticleSystem, ReadsItsPropertyListAndEndsByItself) {
    Package package;
    package.write("fire/spark.png", picture({"W"}));
    package.write("fire/a.plist", R"(<plist><dict>
        <key>maxParticles</key><real>20</real><key>duration</key><real>1</real>
        <key>particleLifespan</key><real>0.5</real><key>textureFileName</key><string>spark.png</string>
        <key>blendFuncSource</key><integer>770</integer><key>blendFuncDestination</key><integer>1</integer>
        <key>startColorRed</key><real>0.25</real><key>sourcePositionVariancey</key><real>7</real></dict></plist>)");
    ParticleConfig config;
    ASSERT_TRUE(config.readFile("fire/a.plist"));
    EXPECT_EQ(config.blend, (Blend{Blend::SourceAlpha, Blend::One}));
    EXPECT_EQ(config.startColor.r, 0.25f);
    // The list gives only the y part, so x stays 0.
    EXPECT_EQ(config.sourcePositionVariance, Point(0, 7));

    // The list names just spark.png while the picture lies in fire/, so the name has to be taken
    // from the list's own folder.
    Ptr<ParticleSystem> system = ParticleSystem::create("fire/a.plist");
    ASSERT_TRUE(system);
    system->setAutoRemove(true);
    Director& director = *Director::instance();
    director.runWithScene(Scene::create());
    director.getRunningScene()->addChild(system);
    const auto run = [&](int frames) {
        while (frames--) director.frame(0.05f);
    };
    // 0.4 s at 40 a second gives 16, and none has reached its lifespan of 0.5 s yet.
    run(8);
    EXPECT_NEAR(system->count(), 16, 1);  // 40 come each second
    // At 0.95 s as many die as are born: 40 * 0.5 = 20, which is also the maximum.
    run(11);
    EXPECT_NEAR(system->count(), 20, 1);
    // At 1.65 s the second of emission and the last particle's half second are both past.
    run(14);
    EXPECT_EQ(system->count(), 0);
    // The Ptr keeps the system alive after it has removed itself, so it can still be asked.
    EXPECT_FALSE(system->getParent());

    EXPECT_FALSE(ParticleSystem::create("fire/missing.plist"));
    EXPECT_FALSE(ParticleSystem::create(config, nullptr));
}
