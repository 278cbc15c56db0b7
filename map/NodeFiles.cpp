/*
 * Fills a NodeInfo from its XML description, with one reader for each format. A reader opens the
 * file as a Description, turns the items into statuses, parts or special records, and then takes
 * elements found by name, such as base and blend. The loaded flag decides whether any of this
 * runs. readOnce and Particles raise it after a successful read, while readKinds and readEmitters
 * raise it before they open the file, so a failure there isn't retried while the flag stands.
 */
#include "map/NodeFiles.h"

#include "engine/Director.h"
#include "engine/Format.h"
#include "engine/Log.h"
#include "map/NodeInfo.h"
#include "xml/KqPublic.h"
#include "xml/Tinyxml_loader.h"

// The root's first child holds the items; other elements are found by name.
struct Description {
    explicit Description(const std::string& file)
        : document(Tinyxml_loader::LoadTiXmlCodumentFromData("xml/node/" + file)) {
        if (document) root = XmlRow(*document);
        if (!root) engine::log("node description xml/node/%s can't be read", file.c_str());
    }
    explicit operator bool() const { return bool(root); }
    XmlRow items() const { return root.begin(); }

    Tinyxml_loader::Document document;
    XmlRow root;
};

// Without a base element the width is 0, while the other fields keep their values. With width 3,
// height 2 and Road 1, setBase makes the outer size 5 by 4.
static void readBase(NodeInfo& info, const Description& file) {
    const XmlRow base = file.root.child("base");
    info.baseWidth = 0;
    if (!base) return;
    info.setBase(base("width"), base("height"), base("Road"));
    info.offsetX = base("offsetX");
    info.offsetY = base("offsetY");
}

static void readAttack(NodeInfo& info, const Description& file) {
    for (XmlRow point : file.root.child("attack")) info.attackPoints[point("Id")] = {point("x"), point("y")};
}

static void readBlend(NodeInfo& info, const Description& file) {
    const XmlRow blend = file.root.child("blend");
    if (!blend) return;
    info.blendSrc = blend("src");
    info.blendDest = blend("dest");
}

static void readMoveType(NodeInfo& info, const Description& file) {
    const XmlRow type = file.root.child("MoveType");
    if (type.has("Id")) info.moveType = type("Id");
}

// ---- statuses

static NodeStatus pictureStatus(XmlRow item) {
    NodeStatus status;
    status.id = item("Id");
    status.textureName = PackedPicture("FileName", item);
    return status;
}

static NodeStatus frameStatus(XmlRow item) {
    NodeStatus status = pictureStatus(item);
    status.frameCount = item("FrameCount");
    // A missing StopIndex or PlayCount must become -1, the default in NodeStatus: 0 is a frame
    // index, and only -1 means endless play.
    status.stopIndex = item("StopIndex", -1);
    status.begFrameIndex = item("BegFrameIndex");
    status.playCount = item("PlayCount", -1);
    status.hideTime = item("HideTime");
    status.motion.delay = i32(item("Delay")) / 1000.0f;
    status.motion.moveX = item("MoveX");
    status.motion.moveY = item("MoveY");
    return status;
}

static NodeStatus flyerStatus(XmlRow item) {
    NodeStatus status = frameStatus(item);
    status.statusKind = Status_Flyer;
    status.motion.speed = item("Speed");
    status.motion.startAngle = item("StartAngle");
    status.motion.deltaAngle = item("DeltaAngle");
    status.motion.jumpHeight = item("JumpHeight");
    return status;
}

static NodeStatus staticStatus(XmlRow item) {
    NodeStatus status = pictureStatus(item);
    if (!item.has("x")) return status;
    status.statusKind = Status_Offset;
    status.frameOffsets = {{i16(Scaled("x", item)), i16(Scaled("y", item))}};
    return status;
}

static void readStatuses(NodeInfo& info, const Description& file, NodeStatus (*read)(XmlRow)) {
    for (XmlRow item : file.items()) {
        NodeStatus status = read(item);
        info.statuses.insert_or_assign(status.id, std::move(status));
    }
}

static void readSurroundings(NodeInfo& info, const Description& file) {
    readBase(info, file);
    readAttack(info, file);
    readBlend(info, file);
}

// If a file can't be read, the next node of its kind tries again.
static void readOnce(NodeInfo& info, void (*fill)(NodeInfo&, const Description&)) {
    if (info.loaded) return;
    const Description file(info.fileName);
    if (!file) return;
    fill(info, file);
    info.loaded = true;
}

void NodeFiles::Frames(NodeInfo& info) {
    readOnce(info, [](NodeInfo& info, const Description& file) {
        readStatuses(info, file, frameStatus);
        readSurroundings(info, file);
    });
}

void NodeFiles::Static(NodeInfo& info) {
    readOnce(info, [](NodeInfo& info, const Description& file) {
        readStatuses(info, file, staticStatus);
        readSurroundings(info, file);
    });
}

static void readStopFrames(NodeInfo& info, XmlRow item) {
    if (!item.has("StopFrameCount") || !item.has("StopFrameList")) return;
    std::vector<i32> numbers = item("StopFrameList");
    // StopFrameCount counts numbers, not pairs, and can only shorten the list; a negative count
    // empties it. A count of 5 with six numbers keeps five, which gives two pairs and drops the
    // fifth.
    numbers.resize(std::min<size_t>(numbers.size(), std::max<i32>(0, item("StopFrameCount"))));
    // Each item with both attributes starts afresh, so the last such item decides for the whole
    // node.
    info.stopFrames.clear();
    for (size_t i = 0; i + 1 < numbers.size(); i += 2)
        info.stopFrames.push_back({i16(numbers[i]), i16(numbers[i + 1])});
}

void NodeFiles::Flyer(NodeInfo& info) {
    readOnce(info, [](NodeInfo& info, const Description& file) {
        readStatuses(info, file, flyerStatus);
        for (XmlRow item : file.items()) readStopFrames(info, item);
        readBlend(info, file);
    });
}

void NodeFiles::DelayedFlyer(NodeInfo& info) {
    readOnce(info, [](NodeInfo& info, const Description& file) {
        readStatuses(info, file, flyerStatus);
        // The key is cut to u8 like the status id, so that one id finds both the status and its
        // delay record.
        for (XmlRow item : file.items())
            info.kindData[u8(item("Id"))] = std::make_unique<DelayEffectInfo>(Read<DelayEffectInfo>(item));
        readBlend(info, file);
    });
}

void NodeFiles::Effect(NodeInfo& info) {
    readOnce(info, [](NodeInfo& info, const Description& file) {
        readStatuses(info, file, pictureStatus);
        for (XmlRow item : file.items()) {
            // The description is already open, so the new name affects only what uses fileName
            // later. If several items give a NodeFile, the last one stays.
            if (item.has("NodeFile")) info.fileName = std::string(item("NodeFile"));
            auto script = std::make_unique<EffectScript>();
            for (XmlRow step : item) {
                EffectData& data = script->steps.emplace_back();
                const std::vector<XmlValue> values = step.values();
                // The first value is the code and the next 13 at most are its arguments; missing
                // ones stay 0. Values of 3, 1.5 and 20 give code 3, values[0] = 1.5 and values[1]
                // = 20.
                if (!values.empty()) data.code = i32(values[0]);
                for (size_t i = 1; i < values.size() && i <= data.values.size(); ++i) data.values[i - 1] = values[i];
            }
            // Items without steps add no entry, so kind() returns null for an id that has none.
            if (!script->steps.empty()) info.kindData[u8(item("Id"))] = std::move(script);
        }
        readBase(info, file);
        readBlend(info, file);
        readMoveType(info, file);
    });
}

void NodeFiles::Mix(NodeInfo& info) {
    readOnce(info, [](NodeInfo& info, const Description& file) {
        // x and y carry over from part to part, starting at 0: if the first part gives x 10 and
        // the second gives none, both stand at 10.
        i16 x = 0, y = 0;
        for (XmlRow item : file.items()) {
            MixNodePartInfo& part = info.mixParts.emplace_back(Read<MixNodePartInfo>(item));
            part.x = x = item("x", x);
            part.y = y = item("y", y);
        }
        readBase(info, file);
        readAttack(info, file);
    });
}

// Works without readOnce because the file is named after the node id and blendSrc must become 1
// even when the file can't be read. In that case loaded stays false and the next call tries again.
void NodeFiles::Particles(NodeInfo& info) {
    if (info.loaded) return;
    const Description file(engine::format("%d.xml", info.nodeId));
    info.blendSrc = 1;
    if (!file) return;
    const XmlRow settings = file.items();
    info.blendSrc = settings("BlendEnable");
    info.moveType = settings("MoveType");
    info.loaded = true;
}

// ---- records of the special kinds of nodes

template <class Kind>
static Kind& addKind(NodeInfo& info, XmlRow item) {
    // A repeated Id replaces the record, which destroys the old one. The cast holds because the
    // place has just received a Kind.
    auto& place = info.kindData[item("Id")];
    place = std::make_unique<Kind>(Read<Kind>(item));
    return static_cast<Kind&>(*place);
}

template <class Kind>
static void readKinds(NodeInfo& info, void (*more)(NodeInfo&, const Description&) = nullptr) {
    if (std::exchange(info.loaded, true)) return;
    const Description file(info.fileName);
    if (!file) return;
    for (XmlRow item : file.items()) addKind<Kind>(info, item);
    if (more) more(info, file);
}

static void readBaseAndMoveType(NodeInfo& info, const Description& file) {
    readBase(info, file);
    readMoveType(info, file);
}

void NodeFiles::EffectReference(NodeInfo& info) { readKinds<EffectRef>(info, readBase); }
void NodeFiles::MovingEffectReference(NodeInfo& info) { readKinds<EffectRef>(info, readBaseAndMoveType); }
void NodeFiles::Stretching(NodeInfo& info) { readKinds<StretchInfo>(info, readBase); }
void NodeFiles::ActionReference(NodeInfo& info) { readKinds<ActionRef>(info, readMoveType); }
void NodeFiles::Mask(NodeInfo& info) { readKinds<MaskInfo>(info); }
void NodeFiles::MixAction(NodeInfo& info) { readKinds<MixActionInfo>(info); }
void NodeFiles::Chimney(NodeInfo& info) { readKinds<SmokeInfo>(info); }
void NodeFiles::Line(NodeInfo& info) { readKinds<LineInfo>(info); }

static std::unique_ptr<ParticleData> emitter(XmlRow element) {
    return std::make_unique<ParticleData>(Read<ParticleData>(element));
}

// In these files each item has its emitter as its first child element.
template <class Kind>
static void readEmitters(NodeInfo& info, void (*more)(NodeInfo&, Kind&, XmlRow item)) {
    if (std::exchange(info.loaded, true)) return;
    const Description file(info.fileName);
    if (!file) return;
    for (XmlRow item : file.items()) {
        Kind& kind = addKind<Kind>(info, item);
        kind.emitter = emitter(item.begin());
        more(info, kind, item);
    }
}

void NodeFiles::Explosion(NodeInfo& info) {
    readEmitters<ExplodeInfo>(info, [](NodeInfo& info, ExplodeInfo& kind, XmlRow item) {
        info.moveType = item("MoveType");
        // Walks to the last child: with two children the second one becomes the second emitter,
        // while with a single child last equals the first and secondEmitter stays null.
        XmlRow last;
        for (XmlRow child : item) last = child;
        if (last != item.begin()) kind.secondEmitter = emitter(last);
    });
}

void NodeFiles::Fountain(NodeInfo& info) {
    readEmitters<FountainInfo>(info, [](NodeInfo&, FountainInfo&, XmlRow) {});
}

void NodeFiles::Comet(NodeInfo& info) {
    readEmitters<CometData>(info, [](NodeInfo&, CometData& kind, XmlRow item) {
        // Item 0 alone fills fragNum. In other items FragNum counts as moveLen only if MoveLen is
        // absent; otherwise the value that Read took stands.
        if (i32(item("Id")) == 0)
            kind.fragNum = item("FragNum");
        else if (!item.has("MoveLen"))
            kind.moveLen = item("FragNum");
    });
}

void NodeFiles::SimpleParticles(NodeInfo& info) {
    readEmitters<SimpleParticleInfo>(info, [](NodeInfo& info, SimpleParticleInfo& kind, XmlRow item) {
        if (item.has("MoveType")) info.moveType = item("MoveType");
        if (i32(item("FullScene")) == 0) return;
        // With FullScene set, the range becomes half the window's width and the life becomes its
        // height divided by the vertical speed. A window of 1136 by 640 and a ySpeed of -60 with a
        // ySpeedVar of -20 give a range of 568 and a life of 8.
        const engine::Size window = engine::Director::instance()->getWinSize();
        const float speed = std::abs(kind.emitter->ySpeed + kind.emitter->ySpeedVar);
        kind.emitter->randomRange = i16(window.width / 2);
        // A speed of 0 would divide by zero, so the life from the file stays.
        if (speed > 0) kind.emitter->life = window.height / speed;
    });
}
