#include "Classes/AppDelegate.h"

#include "engine/Log.h"

using namespace engine;

bool AppDelegate::applicationDidFinishLaunching() {
    Director::instance()->runWithScene(Scene::create());
    return true;
}
void AppDelegate::applicationDidEnterBackground() { Unbuilt("AppDelegate::applicationDidEnterBackground"); }
void AppDelegate::applicationWillEnterForeground() { Unbuilt("AppDelegate::applicationWillEnterForeground"); }
