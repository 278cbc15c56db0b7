#pragma once
#include "map/DT_Particle.h"
#include "map/INode.h"

// The place of a role's frame on its sheet. The index kq_data/Plist.data holds these places, as well as particle
// systems.
struct DT_SpriteFrame {
    i16 x, y, width, height, offsetX, offsetY, sourceWidth, sourceHeight;
    u8 rotated, filler;
};
static_assert(sizeof(DT_SpriteFrame) == 18);

struct DT_NodeInfo {
    std::map<u8, std::vector<DT_SpriteFrame>> statuses;
};

// The catalogue of display nodes, and their factory. A node's description file is read when its first node is made.
class NodeManager {
  public:
    static NodeManager* GetInstance();
    void Clear();  // the next GetInstance reads everything again

    // If a level is missing, a lower level takes its place. An unknown id gives a node that shows nothing.
    INode* GetNode(int nodeId, int level);
    // `levelIndex` counts from 0, and becomes the level that was found, or -1.
    NodeInfo* GetNodeInfo(int nodeId, int& levelIndex);

    // ---- nodes that change their looks
    bool UpdateNodeLevel(INode* node, int nodeId, int level, NodeInfo* current = nullptr);  // false if nothing changed
    bool UpdateNodeId(INode* node, int nodeId, int level);
    // Lets go the frames that no sprite shows. keepsPlaying: nodes that are shown keep all theirs, to play on.
    void ReleaseUnusedTexture(bool keepsPlaying = false);

    // ---- reading descriptions while the game loads, so that the first battle doesn't wait for them
    int CheckCount() const { return static_cast<int>(m_catalogue.size()); }
    void CheckNodeTest2(int count);  // reads the next `count` descriptions

    // ---- for developers: compares the pictures of buildings, effects and decorations with their sources
    struct TestInfo {
        enum E_Result : u8 { Result_NoPicture, Result_Packed, Result_NoSource };
        std::string path;
        float ratio = 0;  // the picture's width divided by its source's
        E_Result result = Result_NoPicture;
        bool hasBlend = false;
    };
    std::vector<TestInfo> CheckNodeTest();

    // ---- sheets and particles
    // True if a sheet has the frame; the frame is then filled.
    bool CheckIsPlist(NodeInfo* info, NodeStatus* status, int frame);
    engine::ParticleSystem* GetParticleSystemQuad(const NodeInfo* info);
    bool _SavePlistData() const;
    // For developers: makes the index from the property lists under a folder, if there is no index yet.
    bool _InitAllPlist(const std::string& root);

    static i64 key(int nodeId, int levelIndex) { return levelIndex * i64{10000000} + nodeId; }

  private:
    NodeManager() = default;
    static void _CheckNodeTest(TestInfo& test);
    void _readCatalogue();
    bool _ReadPlistData();
    INode* _make(NodeInfo& info);
    INode* _makeMix(NodeInfo& info);

    std::map<i64, NodeInfo> m_catalogue;
    int m_lastChecked = -1;
    std::map<i64, DT_NodeInfo> m_sheets;
    std::map<i64, DT_Particle> m_particles;
    static inline NodeManager* _Instance = nullptr;
};
