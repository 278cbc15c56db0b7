// The looks and movements of all nodes of one id and level: an entry of the node catalogue with its description file.
#pragma once
#include <optional>

#include "engine/Sprite.h"
#include "map/ParticleData.h"

struct AttackInfo {  // where hits land and shots leave
    i16 x = 0, y = 0;
};

struct StaticOffset {
    i16 x = 0, y = 0;
};

struct StatusMotion {
    float delay = 0;  // seconds a frame
    i32 speed = 0;    // pixels a second
    i32 moveX = 0, moveY = 0;
};

struct FlayAction : StatusMotion {  // of a flyer; angles in degrees
    i16 startAngle = 0, deltaAngle = 0, jumpHeight = 0;
};

enum E_StatusKind : i8 { Status_Flyer = -1, Status_Plain = 0, Status_Offset = 1 };

// An animation of a node.
struct NodeStatus {
    u8 id = 0;
    i8 statusKind = Status_Plain;  // data files store numbers of their own here
    i16 frameCount = 0;
    i16 stopIndex = -1;  // the frame to stop on
    i16 begFrameIndex = 0;
    i16 playCount = -1;  // -1: endless
    i16 playedCount = 0;
    float hideTime = 0;  // seconds after which the node hides
    FlayAction motion;
    std::string textureName;  // with a place for the frame's number; for a role only the name
    std::vector<StaticOffset> frameOffsets;

    // Kept here for the frame animations.
    std::vector<engine::Ptr<engine::SpriteFrame>> frames;
    std::set<i16> fallbackFrames;  // frames that show the placeholder until their pictures have arrived
    i64 missedAt = 0;              // the second in which a picture was last looked for in vain
    std::optional<engine::Size> frameSize;
    engine::Ptr<engine::Texture> texture;
    bool fromSheet = false;
};

// Data that the special kinds of nodes read from their items.
struct KindData {
    virtual ~KindData() = default;
};

struct MaskInfo : KindData {
    i32 stencilNodeId = xml("StencilNodeId"), childNodeId = xml("ChildNodeId");
    u8 inverted = xml("Inverted"), contentSize = xml("ContentSize");
};

struct EffectRef : KindData {
    i32 effectId = xml("EffectId");
};

struct StretchInfo : KindData {
    i32 effectId = xml("EffectId");
    float defaultLen = xml("DefaultLen"), speed = xml("Speed");
};

struct MixActionInfo : KindData {
    i32 nodeId = xml("NodeId"), nodeNum = xml("NodeNum");
    i32 width = i32(Scaled("w")), height = i32(Scaled("h"));
    float interval = xml("Interval"), intervalVar = xml("IntervalVar");
};

struct ActionRef : KindData {
    i32 actionId = xml("ActionId");
};

struct DelayEffectInfo : KindData {
    i32 effectId = xml("EffectId");
    float delay2 = xml("Delay2");
};

struct SmokeInfo : KindData {
    i32 smokeNum = xml("SmokeNum");
    i32 randomDx = i32(Scaled("Randomdx"));
    float whiteSmokeMoveLen = Scaled("WhiteSmokeMoveLen"), whiteSmokeDuration = xml("WhiteSmokeDuration");
    float beginAlpha = xml("BeginAlpha"), endAlpha = xml("EndAlpha");
    float beginScale = xml("BeginScale"), endScale = xml("EndScale");
    float leftX = Scaled("LeftX"), rightX = Scaled("RightX");
    std::string smokeFileName = PackedPicture("SmokeFileName");
    float popInterval = xml("PopInterval");
};

struct ExplodeInfo : KindData {
    i16 fragCount = xml("FragCount");
    std::unique_ptr<ParticleData> emitter, secondEmitter;
};

struct FountainInfo : KindData {
    i16 minValue = xml("MinValue"), maxValue = xml("MaxValue");
    std::unique_ptr<ParticleData> emitter;
};

struct LineInfo : KindData {
    i32 actionId = xml("ActionId");
    i32 interval = i32(Scaled("Interval"));
    float duration = xml("Duration"), fixedLength = xml("FixedLength");
};

struct CometData : KindData {
    i32 flyNodeId = xml("FlyNodeId");
    i16 fragNum = 0;  // only from item 0; other items give their FragNum as moveLen
    i16 moveLen = xml("MoveLen"), delayRemove = xml("DelayRemove");
    std::unique_ptr<ParticleData> emitter;
};

struct SimpleParticleInfo : KindData {
    float interval = xml("Interval");
    std::unique_ptr<ParticleData> emitter;
    i16 fragNum = xml("FragNum");
    u8 nodeType = xml("NodeType");
    u8 dis = nodeType == 1 ? u8(xml("Dis")) : u8(0);
    i16 dx = nodeType == 1 ? i16(xml("dx")) : i16(0), dy = nodeType == 1 ? i16(xml("dy")) : i16(0);
    float delayTime = xml("DelayTime");
    float toX = xml("ToX"), toY = xml("ToY"), toFlySec = xml("ToFlySec");
};

// A step of an effect node's script: a code and its values. In the file only the order tells the values apart.
struct EffectData {
    i16 code = 0;
    std::array<float, 13> values{};
};
struct EffectScript : KindData {
    std::vector<EffectData> steps;
};

struct PreformInfo : KindData {
    struct Piece {
        i16 x = 0, y = 0, width = 0, height = 0;
    };
    std::string name;  // of the texture
    std::vector<Piece> pieces;
};
struct PreformNode_Data {
    std::array<u8, 32> bytes{};
};
struct PreformGroup : KindData {
    std::vector<PreformNode_Data> records;
};

// A part of a mix node.
struct MixNodePartInfo {
    i32 partNodeId = xml("Id");
    i16 x = 0, y = 0;  // if the file gives none, those of the part before
    float scale = xml("scale", 1);
    bool flipX = i32(xml("flipX")) == 1, flipY = i32(xml("flipY")) == 1;
    float rotation = xml("rotation");
};

struct NodeInfo {
    i32 nodeId = 0;
    i16 level = xml("Id");
    i8 type = xml("Type");  // a data file may give another type
    std::string fileName = xml("FileName");
    float scale = xml("scale", 1);
    i8 ruins = xml("Ruins");  // the picture that a dead unit leaves behind; 0: none
    float ruinsScaleX = xml("RScaleX", 1), ruinsScaleY = xml("RScaleY", 1);
    i16 ruinsX = xml("RuinsX"), ruinsY = xml("RuinsY");
    i32 enterId = xml("EnterId");  // a hero's entrance effect
    u8 enterType = xml("EnterType");

    // ---- from the description file, which is read when the first node is made
    bool loaded = false;
    u8 baseWidth = 0, baseHeight = 0;    // the cells that the node stands on
    u8 road = 0, road2 = 0;              // the free border around them
    u8 outerWidth = 0, outerHeight = 0;  // the cells with the border
    i16 offsetX = 0, offsetY = 0;
    std::map<int, NodeStatus> statuses;
    i32 blendSrc = 0, blendDest = 0;              // 0: the usual one
    std::map<int, AttackInfo> attackPoints;       // by direction
    std::vector<std::pair<i16, i16>> stopFrames;  // frame and pause: milliseconds, or below 0 seconds
    // Above 0: the animation plays back and forth, with a pause of so many milliseconds.
    i16 dataValue = 0;
    bool dataFlag = false;  // true if the node is transparent after a play
    i16 roleValue = 0;      // the shadow's size
    i32 moveType = 0;
    std::map<int, std::unique_ptr<KindData>> kindData;
    std::vector<MixNodePartInfo> mixParts;

    NodeStatus* status(int id) {
        const auto found = statuses.find(id);
        return found == statuses.end() ? nullptr : &found->second;
    }
    template <class Kind>
    const Kind* kind(int id) const {
        const auto found = kindData.find(id);
        return found == kindData.end() ? nullptr : dynamic_cast<const Kind*>(found->second.get());
    }
    void setBase(int width, int height, int border) {
        baseWidth = u8(width);
        baseHeight = u8(height);
        road = road2 = u8(border);
        outerWidth = u8(width + 2 * border);
        outerHeight = u8(height + 2 * border);
    }
};
