/*
 * Turns the type number of a description into a node. MakeNodeOfType looks the number up in a
 * table, lets the reader of that row fill the description, and then calls the row's maker. The
 * reader has to run first, since some makers copy moveType out of the description. To add a type,
 * add a row with a reader and a maker.
 */
#include "map/NodeTypes.h"

#include "map/ActionNode.h"
#include "map/ChimneyNode.h"
#include "map/CometNode.h"
#include "map/CometNode2.h"
#include "map/CometNode3.h"
#include "map/CometNode4.h"
#include "map/DelayFlyerNode.h"
#include "map/DirectionNode.h"
#include "map/EffectNode.h"
#include "map/EffectNode2.h"
#include "map/EffectNode3.h"
#include "map/EffectNode4.h"
#include "map/EffectNode5.h"
#include "map/EffectNode6.h"
#include "map/EffectNode_Action.h"
#include "map/ExplodeNode.h"
#include "map/FlyerNode.h"
#include "map/FountainNode.h"
#include "map/LineNode.h"
#include "map/MaskNode.h"
#include "map/MixActionNode.h"
#include "map/MovableNode.h"
#include "map/NodeFiles.h"
#include "map/ParticleNode.h"
#include "map/PreformNode.h"
#include "map/RevolveNode.h"
#include "map/RoleNode.h"
#include "map/SimpleParticleNode.h"
#include "map/StaticNode.h"
#include "map/StretchingNode.h"
#include "map/StretchingNode2.h"
#include "map/TrajectoryNode.h"
#include "map/TrajectoryNode2.h"

namespace {

using Make = INode* (*)(NodeInfo&);

template <class Kind>
INode* make(NodeInfo&) {
    return new Kind;
}
// The move type is set after construction and so replaces what the constructor chose. That lets
// one class serve several types: 13 and 31 both make a DirectionNode, but 31 gives it move type 4.
template <class Kind, int MoveType>
INode* makeMoving(NodeInfo&) {
    INode* node = new Kind;
    node->moveType = MoveType;
    return node;
}
template <class Kind>
INode* makeAsTold(NodeInfo& info) {  // the node moves as the description says
    INode* node = new Kind;
    node->moveType = info.moveType;
    return node;
}

// An effect whose frames stand in a second file.
void readFramedEffect(NodeInfo& info) {
    // Descriptions are shared by all nodes of the same entry, so the two files are read for the
    // first node and later ones stop here.
    if (info.loaded) return;
    NodeFiles::Effect(info);
    // If the first file can't be read, the description stays unloaded and the next node tries
    // again.
    if (!info.loaded) return;
    // The offsets of the first file are the ones that count; they are put back after the second
    // reader, which fills the same description.
    const auto offset = std::pair(info.offsetX, info.offsetY);
    // Cleared so that the second reader doesn't take the description for one that has been read
    // already.
    info.loaded = false;
    info.fileName.find(".data") != std::string::npos ? NodeFiles::Data(info) : NodeFiles::Frames(info);
    std::tie(info.offsetX, info.offsetY) = offset;
    // The type picks the table row, so it is set again here in case the second reader changed it;
    // otherwise the next node could be made by another row.
    info.type = 19;
    info.loaded = true;
}

// One row of the table. A null reader means that nothing has to be read before the node is made,
// as for type 15.
struct NodeType {
    int type;
    NodeFiles::Reader* read;
    Make make;
};

constexpr NodeType Types[] = {
    {0, NodeFiles::Frames, make<Kq_SAME_NAME::ActionNode>},
    {1, NodeFiles::Static, make<StaticNode>},
    {3, NodeFiles::Role, make<RoleNode>},
    {4, NodeFiles::Flyer, make<FlyerNode>},
    {7, NodeFiles::Chimney, make<ChimneyNode>},
    {8, NodeFiles::Explosion, makeAsTold<ExplodeNode>},
    {9, NodeFiles::Fountain, make<FountainNode>},
    {10, NodeFiles::Line, make<LineNode>},
    {11, NodeFiles::Frames, make<StretchingNode>},
    {12, NodeFiles::Comet, make<CometNode>},
    {13, NodeFiles::Frames, make<DirectionNode>},
    {14, NodeFiles::Effect, makeAsTold<EffectNode>},
    {15, nullptr, make<ParticleNode>},
    {16, NodeFiles::Frames, make<RevolveNode>},
    {17, NodeFiles::Particles, makeAsTold<ParticleNode>},
    {19, readFramedEffect, makeAsTold<EffectNode>},
    {20, NodeFiles::Frames, makeMoving<Kq_SAME_NAME::ActionNode, 3>},
    {21, NodeFiles::Frames, make<MovableNode>},
    {22, NodeFiles::SimpleParticles, makeAsTold<SimpleParticleNode>},
    {23, NodeFiles::Comet, make<TrajectoryNode>},
    {24, NodeFiles::Static, make<EffectNode2>},
    {25, NodeFiles::Mask, make<MaskNode>},
    {26, NodeFiles::EffectReference, make<EffectNode3>},
    {27, NodeFiles::ActionReference, makeAsTold<EffectNode_Action>},
    {28, NodeFiles::MixAction, make<MixActionNode>},
    {29, NodeFiles::Comet, make<CometNode2>},
    {30, NodeFiles::MovingEffectReference, makeAsTold<EffectNode4>},
    {31, NodeFiles::Frames, makeMoving<DirectionNode, 4>},
    {32, NodeFiles::Comet, make<CometNode3>},
    {33, NodeFiles::Stretching, make<StretchingNode2>},
    {34, NodeFiles::Comet, make<TrajectoryNode2>},
    {35, NodeFiles::Preform, make<PreformNode>},
    {36, NodeFiles::DelayedFlyer, make<DelayFlyerNode>},
    {37, NodeFiles::Preform, makeMoving<PreformNode, 0>},
    {38, NodeFiles::Static, make<EffectNode5>},
    {39, NodeFiles::Comet, make<CometNode4>},
    {40, NodeFiles::MovingEffectReference, makeAsTold<EffectNode6>},
    {41, NodeFiles::Static, make<EffectNode2>},
};

}  // namespace

INode* MakeNodeOfType(NodeInfo& info) {
    for (const NodeType& type : Types) {
        // The first row with the number wins, so numbers must stay unique in the table. Types 2,
        // 5, 6 and 18 have no row and end in null.
        if (type.type != info.type) continue;
        if (type.read) type.read(info);
        return type.make(info);
    }
    return nullptr;
}
