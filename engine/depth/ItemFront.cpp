#include <cmath>
#include <limits>

#include "engine/depth/SortRule.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// Who stands in front: a character or this item. The item's child mcFront says where its front runs: one
// block, or several along a slanted front.

namespace {

// The straight line that lies closest to the blocks' lower right corners.
class FrontLine {
  public:
    void add(double x, double y) { ++count_, sumX_ += x, sumY_ += y, sumXY_ += x * y, sumXX_ += x * x; }
    bool isLine() const { return count_ >= 2; }
    double slope() const {
        const double spread = sumXX_ - sumX_ * sumX_ / count_;
        if (std::abs(spread) < 1e-6) return std::numeric_limits<double>::quiet_NaN();  // nobody is below it
        return (sumXY_ - sumX_ * sumY_ / count_) / spread;
    }
    double height() const { return sumY_ / count_ - slope() * sumX_ / count_; }  // at x 0

  private:
    int count_ = 0;
    double sumX_ = 0, sumY_ = 0, sumXY_ = 0, sumXX_ = 0;
};

}  // namespace

// A clip that loses its graph on some frame keeps its last rectangle, and play goes on. One that has none
// from the beginning is a mistake in the room, and the game doesn't start.
int Item::UpdateGraphRect() {
    if (!mc) return 0;
    if (const Clip* graph = IsCharacter ? mc->child("mcBlock") : mc->find("mcGraph")) {
        GraphRect = graph->bounds(Scene ? Scene->Movie : nullptr);
        return 0;
    }
    if (IsCharacter)
        Main::Log("FATAL ERROR!!! No se pudo actualizar el graph rect para : " + ID +
                      " porque no se encontró el mcBlock de Space Movies, posiblemente deba utilizar "
                      "Control+Shift+S para completar los movies auxilitares ",
                  false, true);
    else
        Main::Log("FATAL ERROR!!! No existe el graph para el movie:" + mc->name() + " !!!!!!!!!!!!!", false,
                  true);
    if (IsCharacter || Engine::GameState != Engine::STATE_LOADING) return 0;
    Engine::RemoveMouseListenersEngine();
    Engine::StopEngine();
    return -2;
}

void Item::InitFrontBlocks() {
    FrontBlocks.clear();
    Clip* front = childOf(mc, "mcFront");
    if (!front) return;
    for (int i = 0; front->childCount() > 1 && i < front->childCount(); ++i)
        if (front->childAt(i)->kind() == Clip::Kind::Clip) FrontBlocks.add(front->childAt(i));
    if (FrontBlocks.empty()) FrontBlocks.add(front);  // one drawing, of however many shapes
    FitFrontLine();
}

void Item::FitFrontLine() {
    if (FrontBlocks.empty() || !mc) return;
    constexpr double far = 10000;
    Front_xMin = Front_yMin = far;
    Front_xMax = Front_yMax = -far;
    FrontLine line;
    for (const ClipRef& block : FrontBlocks) {
        const Rect rect = block->bounds(mc->parent());
        if (rect.left() < Front_xMin) Front_xMin = rect.left(), Front_yxMin = rect.top();
        if (rect.right() > Front_xMax) Front_xMax = rect.right(), Front_yxMax = rect.top();
        if (rect.top() < Front_yMin) Front_yMin = rect.top();
        if (rect.bottom() > Front_yMax) Front_yMax = rect.bottom();
        line.add(rect.right(), rect.bottom());
    }
    if (!line.isLine()) return;
    Front_m = line.slope();
    Front_b = line.height();
    ComplexFront_Type = Front_m < 0 ? "SLASH" : "BACK_SLASH";
}

bool Item::IsInFront(Clip* block, const Rect& blockRect, bool skipLine) const {
    if (!ItemTable.empty() && ItemTableObject) return ItemTableObject->IsInFront(block, blockRect);
    if (FrontBlocks.empty()) return false;
    if (FrontBlocks.count() == 1) return blockRect.bottom() >= Front_yMin;
    if (GraphRect && blockRect.bottom() > GraphRect->bottom()) return true;
    if (HitsFront(block)) return true;
    if (skipLine || !UseComplexFrontLine) return false;
    const Clip* character = block ? block->parent() : nullptr;
    return character && character->y() > Front_m * character->x() + Front_b;
}

bool Item::HitsFront(Clip* clip) const {
    if (!clip) return false;
    for (const ClipRef& block : FrontBlocks)
        if (block->hits(*clip)) return true;
    return false;
}

void Item::ProcessSortRule() {
    ::SortRule* rule = HaveRule && Scene ? Scene->sortRuleByName(RuleName) : nullptr;
    if (rule && rule->Enabled) rule->Process();
}
