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
// The paper number for paper that is given by its width and height.
inline constexpr int16_t kUserPaper = 256;

struct TPaperSettings {
  int16_t PaperSize = kUserPaper;
  // Millimetres; 0 leaves the size to the paper's number or the printer.
  double PaperWidth = 0;
  double PaperHeight = 0;
  int16_t Orientation = kPortrait;
};

// Returns the public part of a block. Fields that the block is too short for are 0.
ZELOBJECTSDB_EXPORT platform::DEVMODEW PublicPartOf(const QByteArray& devMode);
void SetPublicPart(QByteArray& devMode, const platform::DEVMODEW& fields);

void ApplyPaperSettings(QByteArray& devMode, const TPaperSettings& paper);
// Fits stored settings to a printer with these defaults. A block of the same driver is returned as
// it is. From any other, only the public fields that it has set are laid over the defaults.
QByteArray FitDevMode(const QByteArray& stored, const QByteArray& defaults);

// Sets a Qt printer's paper, orientation, copies, collation, colour, duplex and resolution.
void SetUpPrinter(QPrinter& printer, const platform::DEVMODEW& fields);
// Stores the paper and the orientation of a Qt page layout in the fields.
void TakePageLayout(platform::DEVMODEW& fields, const QPageLayout& layout);
// The paper size that the fields give; invalid when they give none.
QPageSize PageSizeOf(const platform::DEVMODEW& fields);
// The settings of a Qt printer as a block without a driver's private part.
QByteArray DevModeOf(const QPrinter& printer);

}  // namespace orv
