// The job settings of a printer as a block of bytes. The first part has the same format for all
// printers, and is followed by the private data of the driver. A stored block comes from a file,
// and may be invalid.
#pragma once

#include <QByteArray>
#include <QPageLayout>

#include "platform/devmode.h"
#include "zelobjectsdb_export.h"

class QPrinter;

namespace orv {

enum TPaperOrientation : int16_t { kPortrait = 1, kLandscape = 2 };
// The paper number for custom sizes, which are given by their width and height.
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
// Adapts stored settings to a printer with these defaults. Settings of the same driver are returned
// unchanged. From other settings, only the public fields that are set are copied to the defaults.
QByteArray FitDevMode(const QByteArray& stored, const QByteArray& defaults);

// Sets a Qt printer's paper, orientation, copies, collation, colour, duplex and resolution.
void SetUpPrinter(QPrinter& printer, const platform::DEVMODEW& fields);
// Stores the paper and the orientation of a Qt page layout in the fields.
void TakePageLayout(platform::DEVMODEW& fields, const QPageLayout& layout);
// Returns the paper size in the fields. It is invalid if they contain none.
QPageSize PageSizeOf(const platform::DEVMODEW& fields);
// The settings of a Qt printer as a block without a driver's private part.
QByteArray DevModeOf(const QPrinter& printer);

}  // namespace orv
