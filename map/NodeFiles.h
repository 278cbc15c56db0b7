// Reads the description files of display nodes, each kind in its own form, the first time such a node is made.
#pragma once

struct NodeInfo;

namespace NodeFiles {

using Reader = void(NodeInfo&);

// Files whose pictures must be there: while one is missing, each new node looks for it again.
Reader Frames, Static, Flyer, DelayedFlyer, Effect, Mix, Particles;

// Asked for once
Reader EffectReference, MovingEffectReference, Stretching, ActionReference, Mask, MixAction, Chimney, Explosion;
Reader Fountain, Line, Comet, SimpleParticles;
Reader Role, Data, Preform;  // packed files

}  // namespace NodeFiles
