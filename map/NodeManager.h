#pragma once
#include "map/DT_Particle.h"
#include "map/INode.h"

// Where a role's frames lie on their sheets: from the index kq_data/Plist.data, as are ready particle systems.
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
    void Clear();  // the next GetInstance reads everything anew

    // A lower level stands in for one that is missing. An unknown id gives a node that shows nothing.
    INode* GetNode(int nodeId, int level);
    NodeInfo* GetNodeInfo(int nodeId, int& levelIndex);  // levelIndex: from 0; becomes the one that was found, or -1

    // ---- nodes that change their looks
    bool UpdateNodeLevel(INode* node, int nodeId, int level, NodeInfo* current = nullptr);  // false: nothing changed
    bool UpdateNodeId(INode* node, int nodeId, int level);
    void ReleaseUnusedTexture();

    // ---- reading descriptions while the game loads, so that the first battle doesn't wait for them
    int CheckCount() const { return static_cast<int>(m_catalogue.size()); }
    void CheckNodeTest2(int count);  // the next ones

    // ---- for developers: the pictures of buildings, effects and decorations, and those that they were packed from
    struct TestInfo {
        enum E_Result : u8 { Result_NoPicture, Result_Packed, Result_NoSource };
        std::string path;
        float ratio = 0;  // of its width to the source's
        E_Result result = Result_NoPicture;
        bool hasBlend = false;
    };
    std::vector<TestInfo> CheckNodeTest();

    // ---- sheets and particles
    bool CheckIsPlist(NodeInfo* info, NodeStatus* status, int frame);  // fills the frame when a sheet has it
    engine::ParticleSystem* GetParticleSystemQuad(const NodeInfo* info);
    bool _SavePlistData() const;
    // For developers: makes the index, when there is none, from the property lists under a folder.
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
