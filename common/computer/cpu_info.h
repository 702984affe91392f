// The computer's processors.
#pragma once

#include <QHash>
#include <QString>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelCPUInfo {
 public:
  explicit TzelCPUInfo(const QString& systemRoot = {});

  QString Name() const;
  QString VendorIDString() const;  // "GenuineIntel"
  QString Manufacturer() const;    // "Intel"
  int Family() const;
  int Model() const;
  int Stepping() const;

  unsigned RawFreq() const;   // MHz at this moment
  unsigned NormFreq() const;  // nominal frequency in MHz

  int PhysicalCore() const;    // cores of one processor
  int LogicalCore() const;     // hardware threads of one processor
  int ProcessorCount() const;  // hardware threads of all processors
  bool HyperThreadingTechnology() const { return LogicalCore() > PhysicalCore(); }
  bool DEPCapable() const;

 private:
  QString FSystemRoot;
  QHash<QString, QString> FFields;
};

}  // namespace orv
