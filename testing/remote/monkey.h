// Chooses what a careless user does next, by chance and by what is on the screen. Chance alone
// would seldom get far, so it aims at controls, stays a while in each dialog and then confirms it,
// and keeps a label open.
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
  int Events = 1;  // clicks, drags and keys
};

class Monkey {
 public:
  explicit Monkey(UserInput& input) : FInput(input) {}

  // Queues the input of one gesture. `isLeaving` makes it work towards the end of the program.
  // Throws std::runtime_error for a fault that has shown: a label that does not come back from its
  // file, or a dialog that does not close.
  Gesture Act(uint32_t seed, bool isLeaving);

 private:
  // monkey.cpp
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

  // monkey_gestures.cpp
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
  // The modal dialogs on top of each other, each with the number of gestures left for it.
  std::vector<std::pair<QPointer<QWidget>, int>> FVisits;
  std::map<QString, int> FClicks;  // on each caption of each window
  int FSinceSaving = 0;
  std::exception_ptr FFault;
};

}  // namespace orv::testing
