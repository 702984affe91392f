// The format of a date as the user puts it together: one from the list, or a custom one.
#pragma once

#include <QString>
#include <span>

namespace orv {

class TDateFormat {
 public:
  // The first entry stands for the custom format.
  static std::span<const char* const> PredefinedFormats();
  // A text that is to show as it is.
  static QString Quoted(const QString& literal);

  // Without a format, the system's is proposed until the user appends to it.
  TDateFormat(const QString& format = {}, const QString& systemFormat = {});

  QString InForce() const;
  int ListIndex() const { return FListIndex; }
  const QString& Custom() const { return FCustom; }

  void Choose(int listIndex) { FListIndex = listIndex; }
  void Type(const QString& custom);
  void Append(const QString& token);

 private:
  int FListIndex = 0;
  QString FCustom;
  bool FIsProposal;
};

}  // namespace orv
