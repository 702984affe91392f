// orvmonkey SEED EVENTS [PROGRAM]: sends EVENTS random clicks and keys to the real orvlabel, or to
// orvprinters. Reports each crash, hang, sanitizer error and label that cannot be reopened. It is
// started by hand, best from the preset "asan".
//
// On a real X display it also finds faults that the offscreen platform hides, such as those of the
// clipboard. It needs a display of its own with a window manager:
//
//   Xvfb :9 -screen 0 1600x1000x24 & DISPLAY=:9 openbox &
//   DISPLAY=:9 QT_QPA_PLATFORM=xcb build/dev/bin/orvmonkey 1 100000
//
// It plays rounds of 2,000 events, each in an empty root folder and with the next seed. A round
// that fails leaves its root folder and the list of its gestures. The same seed often repeats the
// same path, but not always, because timers and threads are not controlled.
#include <QCoreApplication>
#include <QRandomGenerator>
#include <fstream>
#include <iostream>
#include <thread>

#include "base/safe_file.h"
#include "model/devices/testing/private_cups.h"
#include "testing/monkey/sandbox.h"
#include "testing/program/printers.h"

namespace orv::testing {
namespace {

namespace fs = std::filesystem;
using namespace std::chrono_literals;

constexpr int kEventsOfARound = 2000;
// The program refuses to close while it saves or prints a label.
constexpr auto kPatience = 30s;
constexpr auto kBetweenTriesToLeave = 20ms;

class Round {
 public:
  Round(uint32_t seed, const QString& program)
      : FName("round-" + std::to_string(seed)),
        FProgramName(program),
        FRandom(seed),
        FLog(FName + ".log") {
    // Writes a printer program that the monkey can import.
    const fs::path folder = FRoot / "user/documents";
    fs::create_directories(folder);
    base::WriteFileSafely(folder / "program.lbl",
                          "m m\nJ\nS l1;0,0,50,52,100\nT:LOT;5,10,0,3,5;[?:Lot,7]\n"
                          "B 5,20,0,EAN13,12,0.3;[C:400638133393,1]\nA 2\n");
  }

  // Plays the round. Returns false when it has found an error.
  bool Play() try {
    Start();
    std::optional<NativePrinter> nativePrinter;
    if (FProgramName == "orvlabel") nativePrinter.emplace(*FProgram);
    // Restarts the program in the middle, with the settings of the first half.
    PlayUpTo(kEventsOfARound / 2);
    PlayUpTo(kEventsOfARound);
    return true;
  } catch (const std::exception& fault) {
    FLog << "FAULT " << fault.what() << std::endl;
    FProgram.reset();
    // A socket would end the copying.
    fs::remove(FRoot / "instance/orvlabel.socket");
    std::error_code ignored;
    fs::copy(FRoot.Path(), FName, fs::copy_options::recursive, ignored);
    return false;
  }

  int Events() const { return FEvents; }

 private:
  void Start() { FProgram.emplace(QStringList(), FProgramName); }

  void PlayUpTo(int events) {
    while (FEvents < events) {
      if (!FProgram) Start();
      try {
        while (FEvents < events) FEvents += Act(Request::RandomGesture);
        for (const QDeadlineTimer end(kPatience); !end.hasExpired();
             std::this_thread::sleep_for(kBetweenTriesToLeave))
          Act(Request::RandomLeave);
        throw std::runtime_error("The program cannot be closed.");
      } catch (const ProgramHasEnded&) {
        CheckOutput();
      }
    }
  }

  int Act(Request request) {
    const QStringList gesture = FProgram->Ask(request, QString::number(FRandom.generate()));
    FLog << FEvents << ' ' << gesture[1].toStdString() << std::endl;
    return gesture[0].toInt();
  }

  // The sanitizer for undefined behaviour prints its errors but does not stop the program. Nor does
  // Qt when an object is used in the wrong thread.
  void CheckOutput() {
    const std::string output = FProgram->Output();
    FProgram.reset();
    for (const char* const error : {"runtime error:", "another thread"})
      if (output.find(error) != output.npos) throw std::runtime_error(output);
    FLog << "END\n" << output;
  }

  const std::string FName;
  const QString FProgramName;
  QRandomGenerator FRandom;
  std::ofstream FLog;
  const base::testing::TemporaryRoot FRoot;
  const PrivateCups FCups;
  const DriverPrinter FDriverPrinter;
  std::optional<RunningProgram> FProgram;
  int FEvents = 0;
};

int PlayRounds(uint32_t seed, int events, const QString& program) {
  int sent = 0;
  int faults = 0;
  // A program that twice does not even start will not start the next time either.
  for (int failedStarts = 0; sent < events && failedStarts < 2; ++seed) {
    Round round(seed, program);
    const bool isClean = round.Play();
    failedStarts = round.Events() == 0 ? failedStarts + 1 : 0;
    sent += round.Events();
    faults += !isClean;
    std::cout << "Round " << seed << (isClean ? " is clean. " : " has FAILED. ") << sent
              << " events, " << faults << " faults." << std::endl;
  }
  return faults > 0;
}

}  // namespace
}  // namespace orv::testing

int main(int argc, char** argv) try {
  if (argc != 3 && argc != 4) {
    std::cerr << "usage: orvmonkey SEED EVENTS [PROGRAM]\n";
    return 2;
  }
  orv::testing::EnterSandbox({argv + 1, argv + argc});
  const QCoreApplication application(argc, argv);
  return orv::testing::PlayRounds(std::stoul(argv[1]), std::stoi(argv[2]),
                                  argc == 4 ? argv[3] : "orvlabel");
} catch (const std::exception& error) {
  std::cerr << "orvmonkey: " << error.what() << '\n';
  return 2;
}
