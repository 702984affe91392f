// A printer's configuration as lines of text, and the bytes in which it is stored with the device.
// The lines are either "identifier=value" with a kind each, or together one JSON document.
#pragma once

#include <QByteArray>
#include <QString>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

enum class TzelPrinterConfigurationParameter : uint32_t {
  tzelPcpEnum,
  tzelPcpRange,
  tzelPcpSpecial,
  tzelPcpUnused,
};

struct ZELOBJECTSDB_EXPORT TAdditionnalParamsList {
  struct TLine {
    QString Text;
    TzelPrinterConfigurationParameter Kind{};

    bool operator==(const TLine&) const = default;
  };

  std::vector<TLine> Lines;
  // Whether the lines have a kind. Only lines with a kind are sorted.
  bool SaveObjects = false;

  // All lines, each followed by CR LF.
  QString Text() const;
  // Returns the text behind "name=", or an empty text if there is no such line. Letter case does
  // not matter.
  QString Value(const QString& name) const;
  void Sort();

  QByteArray SaveToStream() const;
  // Throws EzelException when the stored number of lines is wrong.
  static TAdditionnalParamsList LoadFromStream(QByteArrayView bytes);
};

}  // namespace orv
