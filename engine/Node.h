#pragma once
#include "engine/Geometry.h"
#include "engine/Scheduler.h"
#include "engine/Touch.h"

namespace engine {

class Action;
class Renderer;
class Shader;

// A thing in the scene: it has a place, a size, a colour, and children that move with it.
class Node : public Ref {
  public:
    Node();
    ~Node() override;
    static Node* create();

    // ---- place and shape. Rotation is in degrees, clockwise; a rotation Y of 180 alone mirrors left and right.
    virtual void setPosition(Point position);
    virtual void setPosition(float x, float y);
    Point getPosition() const { return m_position; }
    float getPositionX() const { return m_position.x; }
    float getPositionY() const { return m_position.y; }
    void setPositionX(float x) { setPosition(Point(x, m_position.y)); }
    void setPositionY(float y) { setPosition(Point(m_position.x, y)); }
    virtual void setScale(float scale);
    virtual void setScaleX(float scale);
    virtual void setScaleY(float scale);
    float getScale() const { return m_scaleX; }
    float getScaleX() const { return m_scaleX; }
    float getScaleY() const { return m_scaleY; }
    virtual void setRotation(float degrees);
    void setRotationX(float degrees);
    void setRotationY(float degrees);
    float getRotation() const { return m_rotationX; }
    float getRotationX() const { return m_rotationX; }
    float getRotationY() const { return m_rotationY; }
    virtual void setAnchor(Point anchor);  // in parts of the node's size
    Point getAnchor() const { return m_anchor; }
    Point getAnchorInPoints() const { return {m_anchor.x * m_contentSize.width, m_anchor.y * m_contentSize.height}; }
    void setIgnoreAnchor(bool ignore);  // true: the position means the lower left corner
    bool isIgnoringAnchor() const { return m_ignoreAnchor; }
    virtual void setContentSize(Size size);
    Size getContentSize() const { return m_contentSize; }
    virtual void setVisible(bool visible);
    bool isVisible() const { return m_visible; }
    bool isVisibleInTree() const;  // true if the node and all its parents are visible

    // ---- the tree
    virtual void addChild(Node* child);
    virtual void addChild(Node* child, int z);
    virtual void addChild(Node* child, int z, int tag);
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeChildByTag(int tag, bool cleanup = true);
    virtual void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);
    void reorderChild(Node* child, int z);  // puts the child behind others of equal z, so that it is drawn over them
    Node* getChildByTag(int tag) const;
    const std::vector<Node*>& getChildren();  // in drawing order
    size_t getChildrenCount() const { return m_children.size(); }
    Node* getParent() const { return m_parent; }
    int getZ() const { return m_z; }
    void setZ(int z);
    int getTag() const { return m_tag; }
    void setTag(int tag) { m_tag = tag; }
    void* getUserData() const { return m_userData; }
    void setUserData(void* data) { m_userData = data; }
    bool isRunning() const { return m_running; }  // true for nodes of the running scene

    virtual void onEnter();
    virtual void onExit();
    virtual void cleanup();  // stops the actions and callbacks of this node and its children

    // ---- colour and opacity. "Own" is the value that was set, "displayed" what the parents make of it.
    virtual u8 getOpacity() const { return m_opacity; }
    virtual void setOpacity(u8 opacity);
    virtual u8 getDisplayedOpacity() const { return m_displayedOpacity; }
    virtual void updateDisplayedOpacity(u8 parentOpacity);
    virtual Color getColor() const { return m_color; }
    virtual void setColor(Color color);
    virtual Color getDisplayedColor() const { return m_displayedColor; }
    virtual void updateDisplayedColor(Color parentColor);
    virtual bool isCascadeOpacity() const { return m_cascadeOpacity; }
    virtual void setCascadeOpacity(bool cascade);
    virtual bool isCascadeColor() const { return m_cascadeColor; }
    virtual void setCascadeColor(bool cascade);
    virtual bool isOpacityModifyingColor() const { return m_opacityModifiesColor; }
    virtual void setOpacityModifiesColor(bool modifies) { m_opacityModifiesColor = modifies; }

    // ---- converting between spaces
    const Affine& nodeToParent() const {
        if (m_turned) updateTransform();
        return m_toParent;
    }
    Affine nodeToWorld() const;
    Point toWorld(Point inNode) const { return nodeToWorld()(inNode); }
    Point toNode(Point inWorld) const { return nodeToWorld().inverse()(inWorld); }
    Point toNode(const Touch* touch) const { return toNode(touch->location); }
    Rect boundingBox() const;  // in the parent's space

    // ---- actions and callbacks; both pause while the node is outside the running scene
    Action* runAction(Action* action);
    void stopActionByTag(int tag);
    void stopAllActions();
    Action* getActionByTag(int tag) const;
    int runningActions() const;
    void schedule(Scheduler::Tick tick, float interval = 0, int repeat = Scheduler::Forever, float delay = 0);
    void unschedule(Scheduler::Tick tick);
    void scheduleUpdate();
    void unscheduleUpdate();
    void unscheduleAll();

    // ---- drawing
    virtual void visit(Renderer& renderer, const Affine& parent);  // draws this node and its children, in order
    virtual void draw(Renderer&) {}                                // draws only this node
    virtual void setShader(Shader* shader);                        // null: the usual shader
    Shader* getShader() const { return m_shader; }

  protected:
    void sortChildren();
    Affine m_world;  // as of the last drawing

  private:
    friend class ActionManager;
    void updateTransform() const;

    mutable Affine m_toParent;  // members that drawing needs come first
    // True after a turn or a new size: then more than the position must be computed again.
    mutable bool m_turned = true;
    bool m_visible = true, m_running = false, m_childrenUnsorted = false, m_ignoreAnchor = false;
    bool m_cascadeOpacity = false, m_cascadeColor = false, m_opacityModifiesColor = true;
    bool m_actionsPaused = false;
    u8 m_opacity = 255, m_displayedOpacity = 255;
    Color m_color, m_displayedColor;
    std::vector<Node*> m_children;
    Ptr<Shader> m_shader;
    Point m_position, m_anchor;
    mutable Point m_origin;  // distance from the position to the lower left corner
    Size m_contentSize;
    float m_scaleX = 1, m_scaleY = 1, m_rotationX = 0, m_rotationY = 0;
    int m_z = 0, m_tag = -1;
    u64 m_arrival = 0;
    Node* m_parent = nullptr;
    Action* m_actions = nullptr;  // the first action; each knows the next one
    void* m_userData = nullptr;
};

// A rectangle of one colour.
class ColorRect : public Node {
  public:
    static ColorRect* create(Color color, u8 opacity, Size size);
    void draw(Renderer& renderer) override;
};

// A node that can take touches, at a priority of its own.
class Layer : public Node, public TouchDelegate {
  public:
    static Layer* create();
    ~Layer() override;
    void setTouchEnabled(bool enabled);
    virtual void registerWithTouchDispatcher();  // called when touches are enabled and the node is in the running scene
    bool onTouchBegan(Touch*) override { return false; }
    void onEnter() override;
    void onExit() override;

  private:
    bool m_touchEnabled = false;
};

}  // namespace engine
