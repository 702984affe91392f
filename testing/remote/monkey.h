// Chooses the next action of a careless user, at random but depending on what is on the screen.
// Purely random clicks would not get far, so the monkey aims at controls, stays in each dialog for
// a while before confirming it, and keeps a label open.
#pragma once

#include <QPointer>
#include <QRandomGenerator>
#include <map>

#include "testing/remote/user_input.h"
#include "testing/remote/windows.h"

class QFileDialog;

namespace orv {
class TzelDocument;
class TzelDocuments;
}  // namespace orv

namespace orv::testing {

struct Gesture {
  QString Description;
  int Events = 1;  // the number of clicks, drags and keys
};

class Monkey {
 public:
  explicit Monkey(UserInput& input) : FInput(input) {}

  // Queues the input of one gesture. With `isLeaving`, the gesture helps to close the program.
  // Throws std::runtime_error for an error in the program: a label that differs from its file, or a
  // dialog that does not close.
  Gesture Act(uint32_t seed, bool isLeaving);

 private:
  // Defined in monkey.cpp:
  Gesture ActIn(QWidget& window, bool isLeaving);
  Gesture UseMenu(QWidget& menu);
  Gesture UseDialog(QWidget& dialog, bool isLeaving);
  Gesture Dismiss(QWidget& dialog);
  Gesture ChooseFile(QFileDialog& dialog);
  QString SomeFile(QStringList patterns = {});
  void DoAtRest(const std::function<void()>& command);
  std::optional<Gesture> KeepLabelsComing(TzelDocuments& documents);
  void UndoAndRedo(TzelDocument& document);
  void SaveAndReopen(TzelDocuments& documents);
  Gesture UseAnotherProgram(QWidget& window);

  // Defined in monkey_gestures.cpp:
  Gesture UseAnything(QWidget& window);
  Gesture ClickRarest(std::vector<Caption> captions, const QWidget& window);
  QWidget& ChooseWidget(QWidget& window);
  Spot ChooseSpot(QWidget& widget);
  Gesture UseMouse(QWidget& widget);
  Gesture Drag(QWidget& widget, const Spot& from);
  Gesture Overwrite(QWidget& field);
  Gesture Press(const QKeySequence& keys);
  Gesture PressAnyKey();
  Gesture PressShortcut(QWidget& window);
  Qt::KeyboardModifiers ChooseModifiers();

  bool Chance(int percent) { return FRandom.bounded(100) < percent; }
  template <typename Range>
  auto OneOf(const Range& range) {
    return range[FRandom.bounded(static_cast<int>(std::size(range)))];
  }

  UserInput& FInput;
  QRandomGenerator FRandom;
  // The open modal dialogs, each with the number of gestures left for it.
  std::vector<std::pair<QPointer<QWidget>, int>> FVisits;
  std::map<QString, int> FClicks;  // the number of clicks on each caption of each window
  int FSinceSaving = 0;
  std::exception_ptr FFault;
};

}  // namespace orv::testing
