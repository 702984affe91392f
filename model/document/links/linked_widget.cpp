#include "model/document/links/linked_widget.h"

#include <unordered_set>

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "drawing/shapes/shape_base.h"
#include "model/base/errors.h"
#include "model/document/links/data_link.h"
#include "model/document/parts/document.h"

namespace orv {
namespace {

// Each widget of a chain tells the next from within its own call, so the stack limits its length.
constexpr int kLongestChain = 200;
int chainLength = 0;

}  // namespace

IzelLinkedWidget* AsWidget(TZWDeShapeBase* shape) {
  return dynamic_cast<IzelLinkedWidget*>(shape);
}

IzelLinkedWidget::IzelLinkedWidget(TZWDeShapeBase& shape)
    : FShape(shape), FLinks(std::make_shared<TLinks>()) {}

IzelLinkedWidget::~IzelLinkedWidget() {
  const TLinks links = *FLinks;
  ClearClients();
  // Widgets that were calculated from this one have to be calculated without it.
  for (const TzelDatalink* const link : links) {
    const TZWDeShapeBase* const shape = link->GetShape();
    const IzelDocument* const document = shape ? DocumentOf(*shape) : nullptr;
    if (!document || document->GetDBState().Contains(DBState::odbDestroying)) continue;
    try {
      if (IzelLinkedWidget* const client = AsWidget(link->GetShape())) client->Update();
    } catch (const EzelException&) {
      // The next print will report that the chain is too long.
    }
  }
}

const IzelLinkedWidget::TLinks& IzelLinkedWidget::Links() const {
  const auto borrowed = FLinks->empty() ? FBorrowedLinks.lock() : nullptr;
  return borrowed ? *borrowed : *FLinks;
}

void IzelLinkedWidget::Attach(TzelDatalink& link) {
  FLinks->push_back(&link);
  DoNewClient();
}

void IzelLinkedWidget::Detach(const TzelDatalink* link) {
  // Searched from the end, because shapes are destroyed from the last to the first.
  const auto found = std::find(FLinks->rbegin(), FLinks->rend(), link);
  if (found != FLinks->rend()) FLinks->erase(std::next(found).base());
  if (FLinks->empty() && !FShape.InDestroy()) DoNoClientAnymore();
}

bool IzelLinkedWidget::RegisterClient(IzelLinkedClient* client) {
  if (dynamic_cast<TZWDeShapeBase*>(client) == &FShape) throw EzelRegisterClientSelf();
  TzelDatalink* const link = client ? client->GetDataLink() : nullptr;
  return link && link->Variable() != &FShape && link->SetVariable(&FShape);
}

void IzelLinkedWidget::UnRegisterClient(IzelLinkedClient* client) {
  TzelDatalink* const link = client ? client->GetDataLink() : nullptr;
  if (link && link->Variable() == &FShape) {
    link->ClearLink();
  } else {
    Detach(nullptr);
  }
}

void IzelLinkedWidget::UnRegisterAllClients() {
  FBorrowedLinks.reset();
  if (FLinks->empty()) return Detach(nullptr);
  while (!FLinks->empty()) FLinks->back()->ClearLink();
}

void IzelLinkedWidget::ClearClients() {
  FBorrowedLinks.reset();
  for (TzelDatalink* const link : std::exchange(*FLinks, {})) link->FWidget = nullptr;
}

void IzelLinkedWidget::AssignClients(const IzelLinkedWidget& source) {
  FBorrowedLinks = source.FLinks->empty() ? source.FBorrowedLinks : source.FLinks;
}

void IzelLinkedWidget::PropagateChanges() {
  // A widget can depend on itself through a query parameter and a database field.
  if (FIsPropagating || FLinks->empty()) return;
  if (chainLength >= kLongestChain) throw EzelException(Tr("Too many objects are linked in a row"));
  FIsPropagating = true;
  ++chainLength;
  const base::ScopeGuard done([this] {
    FIsPropagating = false;
    --chainLength;
  });
  for (size_t i = 0; i < FLinks->size(); ++i) (*FLinks)[i]->DoDataChange();
}

IzelLinkedClient& IzelLinkedWidget::GetClient(int index) const {
  if (index < 0 || index >= GetClientCount()) throw EzelOutOfRange();
  return Links()[static_cast<size_t>(index)]->Client();
}

TZWDeShapeBase* IzelLinkedWidget::GetShape(IzelLinkedClient& client) {
  if (const auto* const part = dynamic_cast<TzelPersistent*>(&client)) return part->GetShape();
  return dynamic_cast<TZWDeShapeBase*>(&client);
}

bool IzelLinkedWidget::IsClient(const TZWDeShapeBase& shape) const {
  if (Links().empty()) return false;
  std::unordered_set<const IzelLinkedWidget*> seen;
  std::vector<const IzelLinkedWidget*> waiting{this};
  while (!waiting.empty()) {
    const TLinks& links = waiting.back()->Links();
    waiting.pop_back();
    for (const TzelDatalink* const link : links) {
      if (link->GetShape() == &shape) return true;
      const IzelLinkedWidget* const next = AsWidget(link->GetShape());
      if (next && seen.insert(next).second) waiting.push_back(next);
    }
  }
  return false;
}

}  // namespace orv
