/*
 * Reads an emitter's settings out of xml while the object is being built. Each setting has its own
 * initializer, so xml has to hold the right description at that moment. Movement ranges and speeds
 * pass through Scaled, while times, angles and counts are taken as they stand.
 */
#pragma once
#include "engine/Geometry.h"
#include "map/NodeScale.h"

// An emitter of small sprites, as a node's description file describes it.
struct ParticleData {
    i16 randomRange = i16(Scaled("Random_r"));
    i16 randomRangeY = xml.has("Random_r_Y") ? i16(Scaled("Random_r_Y")) : i16(-999);  // -999: the same as randomRange
    i16 posX = xml("PosX"), posY = xml.has("PosX") ? i16(xml("PosY")) : i16(0);
    float life = xml("Life"), lifeVar = xml("LifeVar");  // seconds
    float xSpeed = Scaled("XSpeed"), xSpeedVar = Scaled("XSpeedVar");
    float ySpeed = Scaled("YSpeed"), ySpeedVar = Scaled("YSpeedVar");
    float movePercentage = xml.has("MovePercentage") ? Scaled("MovePercentage") : 1;
    float gravity = Scaled("Gravity"), gravityVar = Scaled("GravityVar");
    float scale = xml("Scale"), scaleVar = xml("ScaleVar");
    float nodeRotation = xml("NodeRotation");
    float rotationSpeed = xml("RotationSpeed"), rotationSpeedVar = xml("RotationSpeedVar");
    float rotationSpeedX = xml("RotationSpeedX"), rotationSpeedXVar = xml("RotationSpeedXVar");
    float rotationSpeedY = xml("RotationSpeedY"), rotationSpeedYVar = xml("RotationSpeedYVar");
    float scaleSpeed = xml("ScaleSpeed"), scaleSpeedVar = xml("ScaleSpeedVar");
    i16 startAlpha = xml("StartAlpha"), endAlpha = xml("EndAlpha");
    i32 oneTimeNodeNum = xml("OneTimeNodeNum");
    // ParticleTool waits intervalTime between bursts; hideTime is how long a particle hops on the
    // ground before it vanishes.
    float intervalTime = xml("IntervalTime"), hideTime = xml("HideTime");
    float bounceHeight = Scaled("BounceHeight"), bounceD = xml("BounceD");
    float bounceDuration = xml("BounceDuration"), bounceX = Scaled("BounceX");
    // -1 spreads the areas evenly over a particle's life, and 0 keeps one picture throughout.
    float frameInterval = xml("FrameInterval");
    std::string textureName = PackedPicture("FileName");
    std::vector<engine::Rect> areas = Areas();
    // BlendDest is read only beside a BlendSrc.
    i16 blendSrc = xml("BlendSrc", -1), blendDest = xml.has("BlendSrc") ? i16(xml("BlendDest", -1)) : i16(-1);
    // -1 sets no colour. Otherwise the bytes are red, green and blue, so 0xFF8000 gives 255, 128,
    // 0.
    i32 customColor = xml("CustomColor", -1);
    u8 autoColor = xml("AutoColor"), particleType = xml("ParticalType");
    u8 hasDir = xml("HasDir"), fadeNum = xml("FadeNum"), loop = xml("Loop");

  private:
    static std::vector<engine::Rect> Areas() {
        std::vector<engine::Rect> areas;
        for (XmlRow row : xml)
            areas.push_back({Scaled("x", row), Scaled("y", row), Scaled("w", row), Scaled("h", row)});
        return areas;
    }
};
