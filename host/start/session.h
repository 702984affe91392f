// Starts the services that the main window requires, and stops them when it is destroyed.
#pragma once

namespace orv {

class THostSession {
 public:
  // Needs the application object and the started shared services. Throws when the catalogues
  // cannot be had.
  THostSession();
  THostSession(const THostSession&) = delete;
  // Waits for a short time, so that current jobs can be finished.
  ~THostSession();
};

}  // namespace orv
