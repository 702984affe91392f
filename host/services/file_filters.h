// The file types of the dialogs for opening and saving files: that of label documents, and those of
// plug-ins.
#pragma once

#include <QPointer>
#include <QStringList>
#include <vector>

namespace orv {

struct TFileFilter {
  // The extension of the first mask, such as ".lbl".
  QString Extension() const;

  QString Text;              // "Description (*.a)|*.a"
  QPointer<QObject> Plugin;  // null for the label document
};

class TFileFilters {
 public:
  // The file types in the user's language, the label document's first.
  std::vector<TFileFilter> Translated() const;
  // The texts of Translated(), separated by "|".
  QString Joined() const;

  // Adds a plug-in's file type. False when it is there already.
  bool Add(const QString& filter, QObject& plugin);
  void Remove(const QStringList& filters);
  void RemoveAllOf(const QObject& plugin);
  // Returns the plug-in that has registered this filter, or null if there is none.
  QObject* PluginOf(const QString& filter) const;
  // Returns the plug-in for the extension of the file, or null if there is none. Letter case does
  // not matter.
  QObject* PluginFor(const QString& fileName) const;

 private:
  std::vector<TFileFilter> FOfPlugins;
};

}  // namespace orv
