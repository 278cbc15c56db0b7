// Reads the description files of display nodes. Each kind of node has its own format, and is read when its first node
// is made.
#pragma once

struct NodeInfo;

namespace NodeFiles {

using Reader = void(NodeInfo&);

// Descriptions with pictures that must exist: while a picture is missing, each new node looks for it again.
Reader Frames, Static, Flyer, DelayedFlyer, Effect, Mix, Particles;

// Descriptions that are read once.
Reader EffectReference, MovingEffectReference, Stretching, ActionReference, Mask, MixAction, Chimney, Explosion;
Reader Fountain, Line, Comet, SimpleParticles;
Reader Role, Data, Preform;  // packed files

}  // namespace NodeFiles
