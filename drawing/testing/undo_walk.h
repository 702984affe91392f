// Tests undo by a seeded random walk over all that can be done in an editor. It notes the XML of
// the layers after each step, then undoes to the start and redoes to the end, comparing at each
// step.
//
//   TZWDeEditor editor;                   // with layers, maybe a document's; classes are
//   registered TUndoWalk walk(editor, seed); walk.Classes = {&TzelText::kClass};   // drawn with
//   the mouse walk.Makers = {[&] { return MakeCounter(walk.Number(1, 9)); }};
//   walk.Change<TzelCounter>("mask", [&](TzelCounter& c) { c.SetMask(walk.Word()); });
//   EXPECT_EQ(walk.Run(100), "");
//
// The published properties of all shapes, and of the objects in them, get random values anyway.
#pragma once

#include <random>

#include "drawing/editor/editor.h"
#include "drawing/testing/surface_user.h"

namespace orv::testing {

class TUndoWalk {
 public:
  // Sizes and shows the editor.
  TUndoWalk(TZWDeCustomEditor& editor, unsigned seed);

  // What the walk puts on the layers, beside the shapes that lie there.
  std::vector<const TZWDeShapeClass*> Classes;
  std::vector<std::function<ShapePtr()>> Makers;
  // The names of the walk's steps that it leaves out, and of the properties that it leaves alone.
  QStringList Skipped;
  // The names of XML elements that may differ.
  QStringList Ignored;

  // One more kind of step, on a random shape of that class. It may refuse by throwing Ezel.
  template <typename T = TZWDeShapeBase>
  void Change(const char* name, std::type_identity_t<std::function<void(T&)>> change) {
    FSteps.push_back({name, [this, change] {
                        const auto isOfClass = [](TZWDeShapeBase& s) {
                          return dynamic_cast<T*>(&s);
                        };
                        if (TZWDeShapeBase* const shape = AnyShape(isOfClass))
                          change(dynamic_cast<T&>(*shape));
                      }});
  }

  // Empty when all went well; otherwise the step that failed, and what differs.
  std::string Run(int steps);

  // Both ends included.
  int Number(int low, int high) { return std::uniform_int_distribution(low, high)(FRandom); }
  bool Flag() { return Number(0, 1) != 0; }
  // A name that no shape has.
  QString Word() { return QStringLiteral("Word%1").arg(++FWords); }
  TColor Color() { return TColor{Number(0, 0xFFFFFF)}; }
  // On the page.
  TPointF Point() { return {Number(20, 380), Number(20, 380)}; }

 private:
  struct TStep {
    const char* Name;
    std::function<void()> Do;
    bool IsOneCommand = false;  // which must not take more than one undo
  };
  struct TDone {
    QString Name;
    int Undos;
    QByteArray State;
  };

  // undo_walk.cpp
  QString TakeStep();
  QString UndoTo(size_t count);
  QString RedoAll();
  QString Check(const char* doing, const TDone& step, const TDone& expected) const;

  // undo_walk_steps.cpp
  void AddCommands();
  void AddGestures();
  void AddSetters();
  template <typename Range>
  auto& AnyOf(Range&& range) {
    return range[static_cast<size_t>(Number(0, static_cast<int>(std::size(range)) - 1))];
  }
  TZWDeLayer& AnyLayer();
  // At any depth; null when none fits.
  TZWDeShapeBase* AnyShape(const std::function<bool(TZWDeShapeBase&)>& fits);
  // Selects it alone; null when there is none.
  TZWDeShapeBase* SelectOne();
  void SelectSome();
  void DrawShape();
  void DragHandle();
  void EditPoints();
  void SetAnyProperty(TPublisher& object);
  QVariant AnyValue(const TPublishedProperty& property, const TPublisher& object);

  TZWDeCustomEditor& FEditor;
  TSurfaceUser FUser{FEditor};
  std::mt19937 FRandom;
  std::vector<TStep> FSteps;
  std::vector<TDone> FDone;  // the first is the start
  size_t FPosition = 0;      // the one whose state the editor should have
  QString FDetail;           // of the step that is being taken
  int FWords = 0;
};

}  // namespace orv::testing
