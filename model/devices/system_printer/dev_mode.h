// A printer's job settings as a block of bytes: the public part, which is the same for all
// printers, and behind it whatever the driver adds. A stored block comes from a file and is not
// trusted.
#pragma once

#include <QByteArray>
#include <QPageLayout>

#include "platform/devmode.h"
#include "zelobjectsdb_export.h"

class QPrinter;

namespace orv {

enum TPaperOrientation : int16_t { kPortrait = 1, kLandscape = 2 };
// The number of a paper that is given by its width and height.
inline constexpr int16_t kUserPaper = 256;

struct TPaperSettings {
  int16_t PaperSize = kUserPaper;
  // Millimetres; 0 leaves the size to the paper's number or the printer.
  double PaperWidth = 0;
  double PaperHeight = 0;
  int16_t Orientation = kPortrait;
};

// What too short a block lacks is 0.
ZELOBJECTSDB_EXPORT platform::DEVMODEW PublicPartOf(const QByteArray& devMode);
void SetPublicPart(QByteArray& devMode, const platform::DEVMODEW& fields);

void ApplyPaperSettings(QByteArray& devMode, const TPaperSettings& paper);
// A block that is the same driver's as `defaults` is taken whole. Of any other only the public
// fields that it has set are laid over the defaults.
QByteArray FitDevMode(const QByteArray& stored, const QByteArray& defaults);

// Paper, orientation, copies, collation, colour, duplex and resolution, to and from Qt.
void SetUpPrinter(QPrinter& printer, const platform::DEVMODEW& fields);
void TakePageLayout(platform::DEVMODEW& fields, const QPageLayout& layout);
// Invalid when the fields tell none.
QPageSize PageSizeOf(const platform::DEVMODEW& fields);
// A block without a private part.
QByteArray DevModeOf(const QPrinter& printer);

}  // namespace orv
