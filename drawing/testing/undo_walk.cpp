#include "drawing/testing/undo_walk.h"

#include "drawing/testing/drawing_state.h"

namespace orv::testing {
namespace {

int StepsIn(pugi::xml_node buffer) {
  return static_cast<int>(std::distance(buffer.begin(), buffer.end()));
}

}  // namespace

TUndoWalk::TUndoWalk(TZWDeCustomEditor& editor, unsigned seed) : FEditor(editor), FRandom(seed) {
  editor.resize(600, 600);
  editor.show();
  AddCommands();
  AddGestures();
  AddSetters();
}

std::string TUndoWalk::Run(int steps) {
  constexpr int kStepsPerDetour = 15;
  std::erase_if(FSteps, [this](const TStep& step) { return Skipped.contains(step.Name); });
  FEditor.ClearUndo();
  FDone = {{QStringLiteral("start"), 0, StateOf(FEditor)}};
  FPosition = 0;
  QString failure;
  for (int i = 1; i <= steps && failure.isEmpty(); ++i) {
    failure = TakeStep();
    // Now and then, undoes up to three steps and continues from there, as users do.
    if (failure.isEmpty() && i % kStepsPerDetour == 0)
      failure = UndoTo(FPosition - std::min(FPosition, static_cast<size_t>(Number(1, 3))));
  }
  // The second round tests the records that undo and redo wrote in the first one.
  for (int round = 0; round < 2 && failure.isEmpty(); ++round) {
    failure = UndoTo(0);
    if (failure.isEmpty()) failure = RedoAll();
  }
  return failure.toStdString();
}

QString TUndoWalk::TakeStep() {
  FDone.resize(FPosition + 1);
  FEditor.ClearRedo();
  const TStep& step = AnyOf(FSteps);
  const int before = StepsIn(FEditor.UndoBuffer());
  FDetail.clear();
  try {
    step.Do();
  } catch (const Ezel&) {
    // A refused value counts as a step too.
  }
  const int undos = StepsIn(FEditor.UndoBuffer()) - before;
  FDone.push_back({QString::asprintf("step %zu, %s%s", ++FPosition, step.Name, qPrintable(FDetail)),
                   undos, StateOf(FEditor)});
  if (step.IsOneCommand && undos > 1) return FDone.back().Name + u" takes several undos"_qs;
  return undos == 0 ? Check("Nothing recorded of", FDone.back(), FDone[FPosition - 1]) : QString();
}

QString TUndoWalk::UndoTo(size_t count) {
  while (FPosition > count) {
    const TDone& step = FDone[FPosition--];
    for (int i = 0; i < step.Undos; ++i) FEditor.Undo();
    if (const QString failure = Check("Undoing", step, FDone[FPosition]); !failure.isEmpty())
      return failure;
  }
  return {};
}

QString TUndoWalk::RedoAll() {
  while (FPosition + 1 < FDone.size()) {
    const TDone& step = FDone[++FPosition];
    for (int i = 0; i < step.Undos; ++i) FEditor.Redo();
    if (const QString failure = Check("Redoing", step, step); !failure.isEmpty()) return failure;
  }
  return {};
}

QString TUndoWalk::Check(const char* doing, const TDone& step, const TDone& expected) const {
  const QString difference = DifferenceOf(expected.State, StateOf(FEditor), Ignored);
  if (difference.isEmpty()) return {};
  return QStringLiteral("%1 %2: %3").arg(QLatin1String(doing), step.Name, difference);
}

}  // namespace orv::testing
