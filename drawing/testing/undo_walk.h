// Tests undo with a seeded random walk over everything that can be done in an editor. It records
// the XML of the layers after each step, then undoes to the start and redoes to the end, comparing
// the XML at each step.
//
//   TZWDeEditor editor;  // with layers, maybe a document's; the shape classes are registered
//   TUndoWalk walk(editor, seed);
//   walk.Classes = {&TzelText::kClass};  // drawn with the mouse
//   walk.Makers = {[&] { return MakeCounter(walk.Number(1, 9)); }};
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

  // The classes and functions with which the walk creates shapes, in addition to those on the
  // layers.
  std::vector<const TZWDeShapeClass*> Classes;
  std::vector<std::function<ShapePtr()>> Makers;
  // The names of steps and properties that the walk leaves out.
  QStringList Skipped;
  // The names of XML elements that may differ after undo.
  QStringList Ignored;

  // Adds a kind of step that changes a random shape of class T. It may refuse by throwing Ezel.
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

  // Takes `steps` steps. Returns an empty text on success, otherwise the step that failed and what
  // differs.
  std::string Run(int steps);

  // A random number from `low` to `high`, both included.
  int Number(int low, int high) { return std::uniform_int_distribution(low, high)(FRandom); }
  bool Flag() { return Number(0, 1) != 0; }
  // A name that no shape has yet.
  QString Word() { return QStringLiteral("Word%1").arg(++FWords); }
  TColor Color() { return TColor{Number(0, 0xFFFFFF)}; }
  // A random point on the page.
  TPointF Point() { return {Number(20, 380), Number(20, 380)}; }

 private:
  struct TStep {
    const char* Name;
    std::function<void()> Do;
    bool IsOneCommand = false;  // must be undone by a single undo
  };
  struct TDone {
    QString Name;
    int Undos;
    QByteArray State;
  };

  // Defined in undo_walk.cpp:
  QString TakeStep();
  QString UndoTo(size_t count);
  QString RedoAll();
  QString Check(const char* doing, const TDone& step, const TDone& expected) const;

  // Defined in undo_walk_steps.cpp:
  void AddCommands();
  void AddGestures();
  void AddSetters();
  template <typename Range>
  auto& AnyOf(Range&& range) {
    return range[static_cast<size_t>(Number(0, static_cast<int>(std::size(range)) - 1))];
  }
  TZWDeLayer& AnyLayer();
  // A random shape that fits, at any depth. Null for none.
  TZWDeShapeBase* AnyShape(const std::function<bool(TZWDeShapeBase&)>& fits);
  // Selects a single random shape. Null when there is none.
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
  std::vector<TDone> FDone;  // the first entry is the initial state
  size_t FPosition = 0;      // the index in FDone of the editor's current state
  QString FDetail;           // details of the current step
  int FWords = 0;
};

}  // namespace orv::testing
