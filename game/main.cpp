/*
 * Starts the engine with the command line and the name SplashScreen.
 */
#include "engine/app/App.h"

int main(int count, char** words) { return engine::RunApp(count, words, "SplashScreen"); }
