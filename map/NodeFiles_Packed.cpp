/*
 * Reads the packed node descriptions, in which only the place of a field tells what it is. Each
 * reader loads the whole file and moves a ByteReader through it, so reads must stay in the file's
 * order and unused fields must still be taken. The loaded flag goes up before the file is opened,
 * so a failed load isn't repeated while it stands. Role and Data fill statuses, while Preform
 * stores its records in kindData.
 */
#include "engine/Format.h"
#include "engine/Log.h"
#include "localdata/DownloadRoleResources.h"
#include "map/NodeFiles.h"
#include "map/NodeInfo.h"
#include "xml/ByteReader.h"
#include "xml/Tinyxml_loader.h"

static std::string load(const std::string& file) {
    std::optional<std::string> data = Tinyxml_loader::LoadDataFromSBData("xml/node/" + file);
    if (!data) engine::log("node description xml/node/%s can't be read", file.c_str());
    return std::move(data).value_or("");
}

// An offset past the end of the file becomes 0, and a wrong count can't make the list longer than the file.
static std::vector<StaticOffset> readOffsets(ByteReader& data, int count) {
    // A negative count gives an empty list. If the data ends early, the remaining entries stay 0:
    // a count of 5 with data for two offsets still gives five entries.
    std::vector<StaticOffset> offsets(std::clamp<int>(count, 0, INT16_MAX));
    for (StaticOffset& offset : offsets) {
        if (data.isEmpty()) break;
        offset = {data.take<i16>(), data.take<i16>()};
    }
    return offsets;
}

// ---- roles: heroes and soldiers

static constexpr int StoredDirections = 5;  // the other three directions are mirrored

static NodeStatus roleStatus(ByteReader& data, const std::string& name) {
    NodeStatus status;
    status.id = data.take<u8>();
    data.take<u8>();
    status.motion.delay = data.take<i16>() * 0.001f;
    status.motion.speed = data.take<i16>();
    status.frameCount = data.take<i16>();
    status.frameOffsets = readOffsets(data, status.frameCount);
    status.textureName = name;
    return status;
}

static void fetchPictures(const std::string& role) {
    if (DownloadRoleResources::IsOpenFunction() && !DownloadRoleResources::IsUnpacked(role))
        DownloadRoleResources::m_pThis->AddDownloadRole(role, true);
}

void NodeFiles::Role(NodeInfo& info) {
    if (std::exchange(info.loaded, true)) return;
    const std::string file = load(info.fileName);
    if (file.empty()) return;
    ByteReader data(file);
    const std::string name(data.take(data.take<u8>()));
    info.roleValue = data.take<i16>();
    for (int groups = data.take<u8>(); groups-- > 0 && !data.isEmpty();) {
        data.take<u8>();
        for (int i = 0; i < StoredDirections; ++i) {
            NodeStatus status = roleStatus(data, name);
            info.statuses.insert_or_assign(status.id, std::move(status));
        }
    }
    // What is left after the groups is told apart by size alone: 8 bytes or more start with the
    // blend pair, and the rest are attack points of 4 bytes. With 20 bytes left, the points go to
    // directions 0, 1 and 2.
    if (data.left() >= 8) {
        info.blendSrc = data.take<i32>();
        info.blendDest = data.take<i32>();
    }
    for (int direction = 0; data.left() >= 4; ++direction)
        info.attackPoints[direction] = {data.take<i16>(), data.take<i16>()};
    fetchPictures(name);
}

// ---- data files: statuses of several kinds

static constexpr u16 KindFlyer = 4, KindMix = 2;

// Taken from the file as a whole, so the order and sizes of the fields are the file format; the
// assertion catches padding or an added field.
struct DataStatus {
    i16 id, delay, speed, angle, jumpHeight, frameCount;
    u16 kind;
};
static_assert(sizeof(DataStatus) == 14);

static NodeStatus dataStatus(const DataStatus& from, int nodeId) {
    NodeStatus status;
    // An id of -2 gives status 2 with picture number 0. The doubled percent sign below leaves a
    // place for the frame's number: node 501 and id 3 give animation/501/3_%d.png.pvr.ccz.
    status.id = u8(std::abs(from.id));
    status.statusKind = i8(from.kind);
    status.frameCount = from.frameCount;
    status.motion.delay = from.delay / 1000.0f;
    status.motion.speed = from.speed;
    if (from.kind == KindFlyer) {
        status.motion.startAngle = status.motion.deltaAngle = from.angle;
        status.motion.jumpHeight = from.jumpHeight;
    }
    status.textureName = engine::format("animation/%d/%d_%%d.png.pvr.ccz", nodeId, std::max<int>(from.id, 0));
    return status;
}

static void readDataEnd(NodeInfo& info, ByteReader data) {
    // Must be asked before the blend values are taken, since that lowers left().
    const bool hasStopFrames = data.left() >= 11;
    if (data.left() < 8) return;
    info.blendSrc = data.take<i32>();
    info.blendDest = data.take<i32>();
    if (!hasStopFrames) return;
    const int count = std::max<int>(data.take<i8>(), 0);
    // count is in numbers, not pairs: 5 gives two pairs, and the odd number is then skipped to
    // keep the reader in step.
    for (int i = 0; i + 1 < count; i += 2) info.stopFrames.push_back({data.take<i16>(), data.take<i16>()});
    if (count % 2) data.take<i16>();
    if (data.left() >= 2) info.dataValue = data.take<i16>();
    if (!data.isEmpty()) info.dataFlag = data.take<u8>() == 1;
}

void NodeFiles::Data(NodeInfo& info) {
    if (std::exchange(info.loaded, true)) return;
    const std::string file = load(info.fileName);
    if (file.empty()) return;
    ByteReader data(file);
    const int width = data.take<u16>(), height = data.take<u16>();
    const i16 type = data.take<i16>();
    info.setBase(width, height, data.take<u8>());
    info.offsetX = info.offsetY = 0;
    data.take<u8>();
    const int count = data.take<i16>();
    std::vector<DataStatus> records;
    while (static_cast<int>(records.size()) < count && !data.isEmpty()) records.push_back(data.take<DataStatus>());
    // The offsets of all statuses follow the whole table of records, so the table is read first. A
    // mix record has one offset more than it has frames: 4 frames take 5.
    for (const DataStatus& record : records) {
        NodeStatus status = dataStatus(record, info.nodeId);
        status.frameOffsets = readOffsets(data, record.frameCount + (record.kind == KindMix));
        info.statuses.insert_or_assign(status.id, std::move(status));
    }
    readDataEnd(info, data);
    // A type of -1 leaves the choice to the record if there is exactly one; otherwise the
    // catalogue's type stays. NodeManager::_make looks at the type again after this.
    if (type != -1)
        info.type = i8(type);
    else if (records.size() == 1)
        info.type = i8(records[0].kind);
}

// ---- preforms: pieces of one texture, moved by prepared tracks

void NodeFiles::Preform(NodeInfo& info) {
    if (std::exchange(info.loaded, true)) return;
    const std::string file = load(info.fileName + ".data");
    if (file.empty()) return;
    ByteReader data(file);
    auto picture = std::make_unique<PreformInfo>();
    picture->name = data.take(data.take<u8>());
    picture->pieces.resize(data.take<u8>());
    for (PreformInfo::Piece& piece : picture->pieces) piece = data.take<PreformInfo::Piece>();
    // Groups use keys from 0 to 255, so -1 can't collide with one.
    info.kindData[-1] = std::move(picture);
    for (int groups = data.take<u8>(); groups-- > 0 && !data.isEmpty();) {
        const int key = data.take<u8>();
        auto group = std::make_unique<PreformGroup>();
        group->records.resize(data.take<u8>());
        for (PreformNode_Data& record : group->records) record = data.take<PreformNode_Data>();
        info.kindData[key] = std::move(group);
    }
}
